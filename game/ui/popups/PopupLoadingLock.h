#pragma once

#include "game/ui/popups/WaitingCover.h"

// Keeps all touches from the screen without being seen.
class PopupLoadingLock : public CountedCover<PopupLoadingLock> {
 public:
  static constexpr int tag = 1003;
  static constexpr int zOrder = 1003;
};
