#pragma once

#include "game/ui/WaitingCover.h"

// The spinner that is shown while the server is asked:
//
//   PopupLoading::show();
//   manager->requestBuy(item, whileAlive(this, [this](bool bought) {
//     PopupLoading::hide();
//     …
//   }));
class PopupLoading : public CountedCover<PopupLoading> {
 public:
  static constexpr int tag = 1002;
  static constexpr int zOrder = 1002;

  bool init() override;
};
