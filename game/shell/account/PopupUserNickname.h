#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Asks the player for a name.
// TODO(shell): the popup; until then there is none to show.
class PopupUserNickname : public DelegatePopup {
 public:
  static PopupUserNickname* create() { return nullptr; }
  // Called once the player has a new name.
  void setCallbackResult(std::function<void()> /*callback*/) {}
};
