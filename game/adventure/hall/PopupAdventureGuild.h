#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The hall of the adventure guild.
// TODO(adventure): the popup; until then there is none to show.
class PopupAdventureGuild : public DelegatePopup {
 public:
  static PopupAdventureGuild* create() { return nullptr; }
};
