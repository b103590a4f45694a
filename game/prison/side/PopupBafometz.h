#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Baphomet's gift of tickets, and runs that he settles at once.
// TODO(prison): the popup; until then there is none to show.
class PopupBafometz : public DelegatePopup {
 public:
  static PopupBafometz* create() { return nullptr; }
  void setCallbackSkip(std::function<void(int)>) {}
  void setCallbackReward(std::function<void()>) {}
};
