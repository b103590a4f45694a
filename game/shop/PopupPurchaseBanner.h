#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The packages that are on offer for a while.
// TODO(shop): the popup; until then there is none to show.
class PopupPurchaseBanner : public DelegatePopup {
 public:
  static PopupPurchaseBanner* create() { return nullptr; }
};
