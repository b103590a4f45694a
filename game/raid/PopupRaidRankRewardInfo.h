#pragma once

#include "game/ui/popups/DelegatePopup.h"

// What the ranks and tiers of the raid's season earn.
// TODO(raid): the popup; until then there is none to show.
class PopupRaidRankRewardInfo : public DelegatePopup {
 public:
  static PopupRaidRankRewardInfo* create() { return nullptr; }
};
