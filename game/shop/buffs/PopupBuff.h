#pragma once

#include <vector>

#include "engine/base/Value.h"
#include "game/ui/popups/DelegatePopup.h"

// Sells the buffs of a world; the goods are numbers of E_SHOP.
// TODO(shop): the popup; until then there is none to show.
class PopupBuff : public DelegatePopup {
 public:
  static PopupBuff* create(const std::vector<Value>& /*goods*/) { return nullptr; }
};
