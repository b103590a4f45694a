#pragma once

#include "game/ui/popups/DelegatePopup.h"

// One party of the guild: its crew above, its abilities below.
// TODO(adventure): the popup; until then there is none to show.
class PopupAdventureParty : public DelegatePopup {
 public:
  static PopupAdventureParty* create(int /*partyIdx*/) { return nullptr; }
};
