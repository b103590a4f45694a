#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The players who have supported the game.
// TODO(shell): the popup; until then there is none to show.
class PopupSupporters : public DelegatePopup {
 public:
  static PopupSupporters* create() { return nullptr; }
};
