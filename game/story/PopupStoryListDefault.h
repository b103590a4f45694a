#pragma once

#include "game/ui/popups/DelegatePopup.h"

// All stories and dialogs that the player has seen.
// TODO(story): the popup; until then there is none to show.
class PopupStoryListDefault : public DelegatePopup {
 public:
  static PopupStoryListDefault* create() { return nullptr; }
};
