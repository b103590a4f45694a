/*
 * Turns the table's rows of raid rank rewards into objects that a list can show. The constructor
 * splits a row's reward into one badge and the other items, while RankCondition reads who earns
 * it. Callers start at ofSeason, which gives an empty list when the table has no rows to give.
 */
#include "game/raid/tiers/InfoRaidTierInfo.h"

#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/TableManager.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/ui/Ui.h"

using Type = E_RAID_TIER_RANK_TYPE;

InfoRaidTierInfo::InfoRaidTierInfo(const Json& row) : _condition(row) {
  for (InfoItems* item : ItemsManager::getInstance()->getConvertArray(row["reward"].toText())) {
    if (E_ITEMS(item->getIdx()) == E_ITEMS::BADGE) {
      // With two badges in one reward, the later takes the place of the first.
      _badge = BadgeManager::getInstance()->getBadge(item->getTypeParams());
    } else {
      _rewards.push(item);
    }
  }
}

std::vector<InfoRaidTierInfo> InfoRaidTierInfo::ofSeason(int season) {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::NEW_RAID_RANK_REWARD);
  if (!rows) return {};
  const std::vector<Json> shown = raid::rankRewardsOf(season, *rows);
  return {shown.begin(), shown.end()};
}

std::string InfoRaidTierInfo::getConditionText() const {
  switch (getType()) {
    case Type::RANK:
      return ui::text("t_ui_team_raid_reward_single", _condition.from);
    case Type::RANKS:
      // Only the upper bound goes into the text: ranks 4 to 10 pass 10.
      return ui::text("t_ui_team_raid_reward_range", _condition.to);
    case Type::PERCENTAGES:
      return ui::text("t_ui_team_raid_reward_range", _condition.to) + "%";
    default:
      return "";
  }
}
