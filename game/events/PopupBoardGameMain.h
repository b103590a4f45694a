#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The dice board game.
// TODO(events): the popup; until then there is none to show.
class PopupBoardGameMain : public DelegatePopup {
 public:
  static PopupBoardGameMain* create() { return nullptr; }
};
