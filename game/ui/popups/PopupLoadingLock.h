#pragma once

#include "game/ui/popups/WaitingCover.h"

// Keeps all touches from the screen without being seen.
class PopupLoadingLock : public CountedCover<PopupLoadingLock> {
 public:
  static constexpr int tag = 1003;
  static constexpr int zOrder = 1003;

  // Locks while something plays on a screen, and then goes on. The lock goes also when the screen closes.
  static void during(Node* screen, float seconds, std::function<void()> next);
};
