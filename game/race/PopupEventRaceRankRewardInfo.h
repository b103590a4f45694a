#pragma once

#include "game/ui/popups/DelegatePopup.h"

// What the ranks of the horse race's season earn.
// TODO(race): the popup; until then there is none to show.
class PopupEventRaceRankRewardInfo : public DelegatePopup {
 public:
  static PopupEventRaceRankRewardInfo* create() { return nullptr; }
};
