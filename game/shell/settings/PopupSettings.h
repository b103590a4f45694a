#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Sounds, notifications and switches.
// TODO(shell): the popup; until then there is none to show.
class PopupSettings : public DelegatePopup {
 public:
  static PopupSettings* create() { return nullptr; }
};
