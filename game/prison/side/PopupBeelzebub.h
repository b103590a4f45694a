#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// The exchange of the hell prison.
// TODO(prison): the popup; until then there is none to show.
class PopupBeelzebub : public DelegatePopup {
 public:
  static PopupBeelzebub* create() { return nullptr; }
};
