#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The window of the relics, opened on a tab.
// TODO(relics): the popup; until then there is none to show.
class PopupAdventureRelicDefault : public DelegatePopup {
 public:
  static constexpr int shopTab = 3;
  static PopupAdventureRelicDefault* create(int /*tab*/) { return nullptr; }
};
