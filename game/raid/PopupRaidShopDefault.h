#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The shop of the raid.
// TODO(raid): the popup; until then there is none to show.
class PopupRaidShopDefault : public DelegatePopup {
 public:
  enum E_TYPE : int { SUMMON = 2 };
  static PopupRaidShopDefault* create(E_TYPE /*tab*/) { return nullptr; }
};
