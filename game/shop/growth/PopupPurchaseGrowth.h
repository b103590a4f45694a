#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

// A pass that rewards progress of one kind, such as "FLOOR".
// TODO(shop): the popup; until then there is none to show.
class PopupPurchaseGrowth : public DelegatePopup {
 public:
  static PopupPurchaseGrowth* create(const std::string& /*group*/) { return nullptr; }
};
