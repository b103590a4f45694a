#pragma once

#include <vector>

#include "game/ui/popups/DelegatePopup.h"

class InfoRaidTierInfo;

// What the ranks and tiers of the raid's season earn.
class PopupRaidRankRewardInfo : public DelegatePopup {
 public:
  static PopupRaidRankRewardInfo* create() { return make<PopupRaidRankRewardInfo>(); }
  bool init() override;

 private:
  // A heading with a list below it, between two heights of the frame.
  void uiSection(const char* picture, const char* titleKey, const std::vector<InfoRaidTierInfo>& rows,
                 float top, float bottom);
};
