#pragma once

#include "game/adventure/screens/GuildPopup.h"

// The window of the relics, opened on a tab.
// TODO(relics): the popup; until then there is none to show.
class PopupAdventureRelicDefault : public GuildPopup {
 public:
  enum class E_TYPE { LIST = 1, CRAFTING, SHOP };

  static PopupAdventureRelicDefault* create(E_TYPE /*tab*/) { return nullptr; }
  // In the tutorial's step for it, leaves the player nothing to press but the tab of the list.
  void showButtonForceTutorial() {}
};
