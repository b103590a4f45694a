#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Explains the help that new players get.
// TODO(shop): the popup; until then there is none to show.
class PopupBuffNewbie : public DelegatePopup {
 public:
  static PopupBuffNewbie* create() { return nullptr; }
};
