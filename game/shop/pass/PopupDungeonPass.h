#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The pass that rewards every few floors.
// TODO(shop): the popup; until then there is none to show.
class PopupDungeonPass : public DelegatePopup {
 public:
  static PopupDungeonPass* create() { return nullptr; }
};
