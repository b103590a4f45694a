#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Mine, home, item shop and town.
// TODO(home): the popup; until then there is none to show.
class PopupSubFunction : public DelegatePopup {
 public:
  enum E_TYPE : int { MINE = 1, MY_HOME, ITEM_SHOP, TOWN };
  static PopupSubFunction* create(E_TYPE /*tab*/) { return nullptr; }
};
