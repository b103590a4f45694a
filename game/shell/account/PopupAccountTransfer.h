#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Takes the progress to another phone.
// TODO(shell): the popup; until then there is none to show.
class PopupAccountTransfer : public DelegatePopup {
 public:
  static PopupAccountTransfer* create() { return nullptr; }
};
