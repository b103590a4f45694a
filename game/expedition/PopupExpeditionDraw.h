#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The board on which friendship points are drawn for prizes.
// TODO(expedition): the popup; until then there is none to show.
class PopupExpeditionDraw : public DelegatePopup {
 public:
  static PopupExpeditionDraw* create() { return nullptr; }
};
