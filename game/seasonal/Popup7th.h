#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The event in which all players work towards one goal.
// TODO(seasonal): the popup; until then there is none to show.
class Popup7th : public DelegatePopup {
 public:
  static Popup7th* create() { return nullptr; }
};
