#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The choice of the language.
// TODO(shell): the popup; until then there is none to show.
class PopupLanguage : public DelegatePopup {
 public:
  static PopupLanguage* create() { return nullptr; }
};
