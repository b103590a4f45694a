#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The goals of the whole game, with their rewards.
// TODO(missions): the popup; until then there is none to show.
class PopupNormalAchievement : public DelegatePopup {
 public:
  static PopupNormalAchievement* create() { return nullptr; }
};
