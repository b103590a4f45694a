#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Sends pets on expeditions.
// TODO(expedition): the popup; until then there is none to show.
class PopupExpedition : public DelegatePopup {
 public:
  static PopupExpedition* create() { return nullptr; }
};
