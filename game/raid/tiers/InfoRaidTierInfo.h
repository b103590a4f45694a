#pragma once

#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "game/core/items/InfoItems.h"
#include "game/missions/badges/InfoBadge.h"
#include "game/raid/tiers/RankCondition.h"

// What a rank or a tier earns at the end of the raid's season.
class InfoRaidTierInfo {
 public:
  explicit InfoRaidTierInfo(const Json& row);
  // The season's own rows; those for any season where it has none.
  static std::vector<InfoRaidTierInfo> ofSeason(int season);

  E_RAID_TIER_RANK_TYPE getType() const { return _condition.type; }
  std::string getConditionText() const;
  // Whether somebody earns it who has that rank, and is among so many percent of the best.
  bool isEarnedBy(int rank, int percentage) const { return _condition.isMetBy(rank, percentage); }

  // Null where it grants none. The badge isn't among the items.
  const InfoBadge* getInfoBadge() const { return _badge.get(); }
  const Vector<InfoItems*>& getListReward() const { return _rewards; }

 private:
  raid::RankCondition _condition;
  RefPtr<InfoBadge> _badge;
  Vector<InfoItems*> _rewards;
};
