#include "game/raid/tiers/InfoRaidTierInfo.h"

#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/TableManager.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/ui/Ui.h"

using Type = InfoRaidTierInfo::E_RAID_TIER_RANK_TYPE;

InfoRaidTierInfo::InfoRaidTierInfo(const Json& row)
    : _type(static_cast<Type>(row["rank_type"].toInt())),
      _from(row["condition1"].toInt()),
      _to(row["condition2"].toInt()) {
  for (InfoItems* item : ItemsManager::getInstance()->getConvertArray(row["reward"].toText())) {
    if (E_ITEMS(item->getIdx()) == E_ITEMS::BADGE) {
      _badge = BadgeManager::getInstance()->getBadge(item->getTypeParams());
    } else {
      _rewards.push(item);
    }
  }
}

std::vector<InfoRaidTierInfo> InfoRaidTierInfo::ofSeason(int season) {
  constexpr int anySeason = 0;
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::NEW_RAID_RANK_REWARD);
  if (!rows) return {};
  std::vector<InfoRaidTierInfo> own, usual;
  for (const Json& row : *rows) {
    const int of = row["seasonidx"].toInt();
    if (of == anySeason || of == season) (of == anySeason ? usual : own).emplace_back(row);
  }
  return own.empty() ? usual : own;
}

std::string InfoRaidTierInfo::getConditionText() const {
  switch (_type) {
    case Type::RANK:
      return ui::text("t_ui_team_raid_reward_single", _from);
    case Type::RANKS:
      return ui::text("t_ui_team_raid_reward_range", _to);
    case Type::PERCENTAGES:
      return ui::text("t_ui_team_raid_reward_range", _to) + "%";
    default:
      return "";
  }
}

bool InfoRaidTierInfo::isEarnedBy(int rank, int percentage) const {
  switch (_type) {
    case Type::RANK:
      return rank == _from;
    case Type::RANKS:
      return _from <= rank && rank <= _to;
    case Type::PERCENTAGES:
      return _from <= percentage && percentage <= _to;
    default:
      return false;
  }
}
