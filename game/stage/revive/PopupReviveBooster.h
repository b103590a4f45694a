#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Sells one charge of the key booster, which raises the keys of the next revival.
class PopupReviveBooster : public DelegatePopup {
 public:
  static PopupReviveBooster* create() { return make<PopupReviveBooster>(); }
  bool init() override;

  // Called after a purchase, before the popup closes.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }

 private:
  void onClickBuyBooster();

  std::function<void()> _callbackResult;
};
