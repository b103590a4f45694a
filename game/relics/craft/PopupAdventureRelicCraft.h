#pragma once

#include <functional>

#include "game/adventure/screens/GuildPopup.h"

class InfoAdventureCore;
class InfoItems;

// Uncovers the relics that a craft has made, box by box, and offers to craft again.
class PopupAdventureRelicCraft : public GuildPopup {
 public:
  PopupAdventureRelicCraft();
  ~PopupAdventureRelicCraft() override;
  static PopupAdventureRelicCraft* create() { return make<PopupAdventureRelicCraft>(); }
  bool init() override;

  // What was made, and of what. Both are needed before the popup is shown.
  void setReward(const Vector<InfoItems*>& items);
  void setCore(InfoAdventureCore* core);
  // Runs after each further craft.
  void setCallback(std::function<void()> callback) { _crafted = std::move(callback); }
  // Runs when the player leaves the popup, whichever way.
  void setCallbackTutorial(std::function<void()> callback) { _tutorial = std::move(callback); }
  void setCallbackTransferShop(std::function<void()> callback) { _transferShop = std::move(callback); }
  void show() override;

 private:
  void uiTop();
  void uiMiddle();
  void uiBottom();

  void onClickCraft(int amount);
  void callbackSummon(bool succeeded, int code, const Vector<InfoItems*>& items);
  void callbackTranferShop();
  void onClickClose() override;

  Vector<InfoItems*> _items;
  RefPtr<InfoAdventureCore> _core;
  std::function<void()> _crafted, _tutorial, _transferShop;
  Node* _middle = nullptr;
  Node* _bottom = nullptr;
};
