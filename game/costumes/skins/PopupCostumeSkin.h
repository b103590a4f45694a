#pragma once

#include <array>

#include "game/core/DelegateRefresh.h"
#include "game/ui/popups/DelegatePopup.h"

class Button;
class CText;
class InfoCostumeSkin;
class Layout;
class UILayerCostumeSkinParent;

// The dressing room of the premium skins: the hero on an altar, and below him the collection and the shop.
class PopupCostumeSkin : public DelegatePopup, public DelegateRefresh {
 public:
  enum E_TYPE { COLLECTION = 0, SHOP = 1 };

  static PopupCostumeSkin* create() { return make<PopupCostumeSkin>(); }
  bool init() override;
  using DelegatePopup::init;
  // The tab that it opens on; to be set before `show`.
  void setTabType(E_TYPE tab) { _tab = tab; }

  void onEnter() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;

 private:
  void uiContainer();
  void uiInfo();
  void uiTab();
  void uiTabContents();
  void uiStats();

  void drawAll();
  void drawInfo();
  // These two take null for the hero in his costumes.
  void drawEquipButton(const InfoCostumeSkin* skin);
  void drawName(const InfoCostumeSkin* skin);
  void drawHero();
  void drawTab();
  void drawTabContents();
  void drawStats();

  void onClickTab(E_TYPE tab);
  void onClickSkinEquip();
  void onClickStats();
  void callbackInfo(bool succeeded);

  E_TYPE _tab = COLLECTION;
  Layout* _info = nullptr;
  Layout* _heroStage = nullptr;
  Layout* _tabBar = nullptr;
  Layout* _contents = nullptr;
  Layout* _statsBar = nullptr;
  Button* _equipButton = nullptr;
  Node* _nameBox = nullptr;
  Node* _buffBox = nullptr;
  CText* _statsValue = nullptr;
  // Both are in the order of E_TYPE.
  std::array<Button*, 2> _tabButtons{};
  std::array<UILayerCostumeSkinParent*, 2> _tabLayers{};
};
