#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// The goals of the prison.
// TODO(prison): the popup; until then there is none to show.
class PopupPrisonAchievement : public DelegatePopup {
 public:
  static PopupPrisonAchievement* create() { return nullptr; }
};
