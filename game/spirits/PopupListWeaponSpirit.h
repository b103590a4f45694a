#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The weapon spirits that the player has, and those that he can get.
// TODO(spirits): the popup; until then there is none to show.
class PopupListWeaponSpirit : public DelegatePopup {
 public:
  static PopupListWeaponSpirit* create() { return nullptr; }
};
