#pragma once

#include "game/ui/popups/WaitingCover.h"

// The spinner that is shown while the server is asked. It goes with the answer, which then reaches the screen
// if that is still open:
//
//   manager->requestBuy(item, PopupLoading::whenAnswered(this, &PopupShop::callbackBuy));
class PopupLoading : public CountedCover<PopupLoading> {
 public:
  static constexpr int tag = 1002;
  static constexpr int zOrder = 1002;

  bool init() override;
};
