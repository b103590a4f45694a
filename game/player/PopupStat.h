#pragma once

#include "game/ui/DelegatePopup.h"

// What the hero is worth.
// TODO(player): the popup; until then there is none to show.
class PopupStat : public DelegatePopup {
 public:
  static PopupStat* create(E_PLACE /*place*/) { return nullptr; }
};
