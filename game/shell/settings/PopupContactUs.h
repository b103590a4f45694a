#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Help, and the way to write to the makers.
// TODO(shell): the popup; until then there is none to show.
class PopupContactUs : public DelegatePopup {
 public:
  static PopupContactUs* create() { return nullptr; }
};
