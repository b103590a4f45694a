#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Says what a player needs to join the event of all players.
// TODO(seasonal): the popup; until then there is none to show.
class Popup7thInformation : public DelegatePopup {
 public:
  static Popup7thInformation* create() { return nullptr; }
};
