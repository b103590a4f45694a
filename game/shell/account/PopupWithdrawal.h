#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Deletes the player's account.
// TODO(shell): the popup; until then there is none to show.
class PopupWithdrawal : public DelegatePopup {
 public:
  static PopupWithdrawal* create() { return nullptr; }
};
