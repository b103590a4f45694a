#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The package for a player who has come back.
// TODO(shop): the popup; until then there is none to show.
class PopupPurchaseReturn : public DelegatePopup {
 public:
  static PopupPurchaseReturn* create() { return nullptr; }
};
