#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The draw with a limited stock of prizes.
// TODO(seasonal): the popup; until then there is none to show.
class PopupEventDrawLimit : public DelegatePopup {
 public:
  static PopupEventDrawLimit* create() { return nullptr; }
};
