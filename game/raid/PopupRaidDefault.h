#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The dragon raid.
// TODO(raid): the popup; until then there is none to show.
class PopupRaidDefault : public DelegatePopup {
 public:
  static PopupRaidDefault* create() { return nullptr; }
};
