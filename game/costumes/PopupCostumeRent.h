#pragma once

#include <functional>

#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

// Asks whether a rental is to be paid with a coupon or with coins. Whoever opens it does the renting.
class PopupCostumeRent : public DelegatePopup {
 public:
  using Callback = std::function<void(E_COSTUME, E_COSTUME_IDX, bool usesCoupon)>;

  static PopupCostumeRent* create(E_COSTUME part, E_COSTUME_IDX number) {
    return make<PopupCostumeRent>(part, number);
  }
  virtual bool init(E_COSTUME part, E_COSTUME_IDX number);

  void setCallbackYes(Callback callback) { _yes = std::move(callback); }

 private:
  void uiContent();
  void uiBottom();
  void onClickCoupon();
  void onClickCoin();
  void onClickNo();
  void choose(bool usesCoupon);

  E_COSTUME _part = 1;
  E_COSTUME_IDX _number = 1;
  Callback _yes;
};
