#pragma once

#include <functional>

#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

// Offers a costume for a free day.
class PopupCostumeRecommend : public DelegatePopup {
 public:
  using Callback = std::function<void(E_COSTUME, E_COSTUME_IDX)>;

  static PopupCostumeRecommend* create(E_COSTUME part, E_COSTUME_IDX number) {
    return make<PopupCostumeRecommend>(part, number);
  }
  virtual bool init(E_COSTUME part, E_COSTUME_IDX number);

  // The callback comes when the player takes the offer.
  void setCallbackYes(Callback callback) { _yes = std::move(callback); }

 private:
  void uiContent();
  void uiBottom();
  void onClickCoupon();

  E_COSTUME _part = 1;
  E_COSTUME_IDX _number = 1;
  Callback _yes;
};
