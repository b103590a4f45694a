#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Where the hero is dressed.
// TODO(costumes): the popup; until then there is none to show.
class PopupCostumeDefault : public DelegatePopup {
 public:
  static PopupCostumeDefault* create() { return nullptr; }
};
