#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The book of all that can be collected.
// TODO(expedition): the popup; until then there is none to show.
class PopupTamrinDexDefault : public DelegatePopup {
 public:
  // The tab that it opens on.
  enum E_TYPE : int { WEAPONS = 1, MONSTERS = 2, LOOTS = 3 };
  static PopupTamrinDexDefault* create(E_TYPE /*tab*/) { return nullptr; }
};
