#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The market where event coins are exchanged.
// TODO(seasonal): the popup; until then there is none to show.
class PopupEventTradingMarket : public DelegatePopup {
 public:
  static PopupEventTradingMarket* create() { return nullptr; }
};
