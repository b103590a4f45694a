#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The daily gifts for a player who has come back.
// TODO(events): the popup; until then there is none to show.
class PopupEventReturnAttend : public DelegatePopup {
 public:
  static PopupEventReturnAttend* create() { return nullptr; }
};
