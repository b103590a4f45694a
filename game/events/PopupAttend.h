#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The gift of the day.
// TODO(events): the popup; until then there is none to show.
class PopupAttend : public DelegatePopup {
 public:
  static PopupAttend* create() { return nullptr; }
};
