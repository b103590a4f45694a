#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class CText;

// Sells bait for costume coins. Arrows set the tens and the ones of the count.
class PopupBaitCharge : public DelegatePopup {
 public:
  static PopupBaitCharge* create() { return make<PopupBaitCharge>(); }
  bool init() override;

  // Runs after a purchase.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }

 private:
  void uiContents();
  // A digit's box with its arrows; gives its label.
  CText* uiDigit(Vec2 place, int step);
  void drawCount();

  // The most that the day's limit and the player's coins allow.
  int mostToBuy() const;
  void onClickArrow(int step);
  void onClickCharge();
  void callbackBuyBait(bool succeeded, int code);

  int _count = 1;
  int _remaining = 0;
  int _price = 0;
  std::function<void()> _callbackResult;
  CText* _onesLabel = nullptr;
  CText* _tensLabel = nullptr;
  CText* _priceLabel = nullptr;
};
