#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Where the player chooses the badges to wear.
// TODO(missions): the popup; until then there is none to show.
class PopupBadge : public DelegatePopup {
 public:
  static PopupBadge* create() { return nullptr; }
};
