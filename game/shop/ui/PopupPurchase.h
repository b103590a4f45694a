#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The shop, opened on a tab.
// TODO(shop): the popup; until then there is none to show.
class PopupPurchase : public DelegatePopup {
 public:
  // The goods of the normal world.
  static constexpr int normalTab = 1;
  static PopupPurchase* create(int /*tab*/) { return nullptr; }
};
