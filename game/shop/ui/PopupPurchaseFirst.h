#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Presents the bonus for the first purchase, and hands it over once it is earned.
class PopupPurchaseFirst : public DelegatePopup {
 public:
  // The result with which the player asks for the shop.
  static constexpr int toShop = 0;

  static PopupPurchaseFirst* create() { return make<PopupPurchaseFirst>(); }
  bool init() override;
  void onEnter() override;
  void setCallbackResult(std::function<void(int result)> callback) { _result = std::move(callback); }

  // Shows the popup so that its button leads to the shop.
  static void showWithWayToShop();
  // Whether the player has ever opened it.
  static bool wasSeen();

 private:
  void uiPage();
  void uiMiddle();
  void onClickGet();
  void callbackInfo(bool succeeded);
  void callbackReward(bool succeeded, const std::string& items);
  void callbackCashPension(bool succeeded);
  void callbackSave(bool succeeded);

  Node* _middle = nullptr;
  std::function<void(int result)> _result;
};
