#pragma once

#include "game/ui/popups/DelegatePopup.h"

// What all relics add together, property by property, in the groups that the guild's settings name.
class PopupAdventureRelicTotalSpec : public DelegatePopup {
 public:
  static PopupAdventureRelicTotalSpec* create() { return make<PopupAdventureRelicTotalSpec>(); }
  bool init() override;
};
