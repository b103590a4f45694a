#pragma once

#include "game/ui/WaitingCover.h"

// The spinner that is shown while the server is asked:
//
//   manager->requestBuy(item, PopupLoading::untilAnswer(this, [this](bool bought) { … }));
class PopupLoading : public CountedCover<PopupLoading> {
 public:
  static constexpr int coverTag = 1002;
  static constexpr int zOrder = 1002;

  bool init() override;
};
