#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The lobby of the prison.
// TODO(prison): the popup; until then there is none to show.
class PopupPrison : public DelegatePopup {
 public:
  static PopupPrison* create() { return nullptr; }
};
