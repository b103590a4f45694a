#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The daily gifts for a new player.
// TODO(events): the popup; until then there is none to show.
class PopupEventNewUserAttend : public DelegatePopup {
 public:
  static PopupEventNewUserAttend* create() { return nullptr; }
};
