#pragma once

#include <vector>

#include "game/core/Json.h"

enum class E_RAID_TIER_RANK_TYPE { RANK = 0, RANKS, PERCENTAGES, NONE };

namespace raid {

// Who earns a row of the rank rewards. The game marks the player's rows by it, and the server pays them.
struct RankCondition {
  explicit RankCondition(const Json& row)
      : type(static_cast<E_RAID_TIER_RANK_TYPE>(row["rank_type"].toInt())),
        from(row["condition1"].toInt()),
        to(row["condition2"].toInt()) {}
  // Whether that rank earns it, or being among so many percent of the best.
  bool isMetBy(int rank, int percentage) const;

  E_RAID_TIER_RANK_TYPE type;
  int from, to;
};

inline bool RankCondition::isMetBy(int rank, int percentage) const {
  switch (type) {
    case E_RAID_TIER_RANK_TYPE::RANK:
      return rank == from;
    case E_RAID_TIER_RANK_TYPE::RANKS:
      return from <= rank && rank <= to;
    case E_RAID_TIER_RANK_TYPE::PERCENTAGES:
      return from <= percentage && percentage <= to;
    default:
      return false;
  }
}

// The season's own rows; those for any season where it has none.
std::vector<Json> rankRewardsOf(int season, const auto& rows) {
  constexpr int anySeason = 0;
  std::vector<Json> own, usual;
  for (const Json& row : rows) {
    const int of = row["seasonidx"].toInt();
    if (of == anySeason || of == season) (of == anySeason ? usual : own).push_back(row);
  }
  return own.empty() ? usual : own;
}

}  // namespace raid
