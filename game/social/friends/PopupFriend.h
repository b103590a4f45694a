#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The player's friends.
// TODO(social): the popup; until then there is none to show.
class PopupFriend : public DelegatePopup {
 public:
  static PopupFriend* create() { return nullptr; }
};
