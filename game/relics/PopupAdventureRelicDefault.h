#pragma once

#include <map>

#include "game/adventure/screens/GuildPopup.h"

// The window of the relics, with the tabs of their list, their workshop and their shop.
class PopupAdventureRelicDefault : public GuildPopup {
 public:
  enum class E_TYPE { LIST = 1, CRAFTING, SHOP };

  PopupAdventureRelicDefault();
  ~PopupAdventureRelicDefault() override;
  static PopupAdventureRelicDefault* create(E_TYPE tab) { return make<PopupAdventureRelicDefault>(tab); }
  bool init(E_TYPE tab);
  // A window that is open already comes to the front.
  static void showShop();

  void refresh(E_REFRESH topic, const ValueMap& values) override;
  // In the tutorial's step for it, leaves the player nothing to press but the tab of the list.
  void showButtonForceTutorial();

 private:
  // A tab's layer is made when it is first chosen, and kept.
  struct Page {
    Node* layer = nullptr;
    std::function<void()> redraw;
  };

  void uiTop();
  void uiTab(Node* menu, E_TYPE tab, const char* captionKey);
  void uiLoadLayer();
  Page createPage(E_TYPE tab);
  void callbackSetTab(E_TYPE tab);
  void onClickClose() override;

  E_TYPE _tab = E_TYPE::LIST;
  Node* _tabBar = nullptr;
  Node* _content = nullptr;
  std::map<E_TYPE, Page> _pages;
  RefPtr<TovNode::TovMenuItemSprite> _tutorialButton;
};
