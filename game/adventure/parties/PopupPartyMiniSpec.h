#pragma once

#include "game/adventure/screens/GuildPopup.h"

// The summary of one of the guild's own parties, by itself.
class PopupPartyMiniSpec : public GuildPopup {
 public:
  static PopupPartyMiniSpec* create(int partyIdx) { return make<PopupPartyMiniSpec>(partyIdx); }
  bool init(int partyIdx);
};
