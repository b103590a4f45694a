#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The gifts of the season.
// TODO(events): the popup; until then there is none to show.
class PopupAttend2020 : public DelegatePopup {
 public:
  static PopupAttend2020* create() { return nullptr; }
};
