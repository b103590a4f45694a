#pragma once

#include "game/core/DelegateRefresh.h"
#include "game/ui/popups/DelegatePopup.h"

// The raid's window, over the whole screen: the battle above, the hero's raid stats below it, and the ways to
// the shop and the spirits.
class PopupRaidDefault : public DelegatePopup, public DelegateRefresh {
 public:
  static PopupRaidDefault* create() { return make<PopupRaidDefault>(); }
  bool init() override;

  // Asks the server how the raid stands.
  void onEnter() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;
  void hide() override;

  void callbackHide() { hide(); }
  void drawUiAdsCooldown(int seconds);

 private:
  void initUi();
  // Each makes its tab the first time, and draws it anew.
  void uiMain();
  void uiStatus();
  void uiButton();

  void onClickShop();
  void onClickClose();
  void onClickSpirit();
  void callbackInfo(bool succeeded, int code);
  // What the server has told of the raid, with the rewards of a season that is over.
  void showInfo();

  Node* _root = nullptr;
  Node* _battleArea = nullptr;
  Node* _tabArea = nullptr;
  Node* _buttonBar = nullptr;
};
