/*
 * Holds a package's row of the table together with its state, and looks up how far the player is
 * in the kind of progress that starts or ends it. `init` fills only the table's part; the flags
 * and the countdown are set from outside. The countdown is kept as the moment at which it ends, so
 * nothing has to count it down.
 */
#include "game/shop/timing/InfoTimingPackage.h"

#include <algorithm>

#include "game/core/Json.h"
#include "game/core/TextManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/prison/PrisonManager.h"
#include "game/save/DataManager.h"

std::optional<int> currentValueOf(E_TIMING_PACKAGE_CONDITION_TYPE condition) {
  using enum E_TIMING_PACKAGE_CONDITION_TYPE;
  const UserInfo* user = UserInfo::getInstance();
  switch (condition) {
    case HIGH_FLOOR:
      return user->getHighFloor(E_PLACE::NORMAL);
    case PRISON_RUNS:
      return PrisonManager::getInstance()->getDungeonCount();
    case PRISON_DISTANCE:
      return DataManager::getHistoryDataInt(E_HISTORY_DATA::PRISON_KILL);
    case ATTACK_ARTIFACT:
      return user->getArtifactLevel(E_PLACE::NORMAL, artifact::attack);
    case CRITICAL_ARTIFACT:
      return user->getArtifactLevel(E_PLACE::NORMAL, artifact::criticalDamage);
    case QUEST_ARTIFACT:
      return user->getArtifactLevel(E_PLACE::NORMAL, artifact::questGold);
    case KILL_GOLD_ARTIFACT:
      return user->getArtifactLevel(E_PLACE::NORMAL, artifact::killGold);
  }
  // `init` casts the table's number without a check, so a kind outside 1 to 7 ends up here, and
  // callers must allow for an empty result.
  return std::nullopt;
}

InfoTimingPackage::InfoTimingPackage() = default;
InfoTimingPackage::~InfoTimingPackage() = default;

bool InfoTimingPackage::init(const Json& row) {
  _idx = row["idx"].toInt();
  _type = E_TIMING_PACKAGE_TYPE(row["package_type"].toInt());
  _cashIdx = row["cashidx"].toInt();
  _items = ItemsManager::getInstance()->getConvertArray(row["reward"].toText());
  _nameKey = row["name_key"].toText();
  _descKey = row["desc_key"].toText();
  _iconPath = row["icon"].toText();
  _startCondition = E_TIMING_PACKAGE_CONDITION_TYPE(row["start_type"].toInt());
  _startValue = row["start_value"].toInt();
  _startRange = row["start_range"].toInt();
  _endCondition = E_TIMING_PACKAGE_CONDITION_TYPE(row["end_type"].toInt());
  _completeValue = row["end_value"].toInt();
  return true;
}

int64_t InfoTimingPackage::getEndTimer() const {
  // Zero stands for a countdown that is over as well as for one that was never set, whose `_end`
  // is 0.
  return std::max<int64_t>(_end - UtilsDate::getTime(), 0);
}

void InfoTimingPackage::setEndTimer(int64_t seconds) {
  // With the clock at 1000, 600 seconds give an end of 1600; at 1200 `getEndTimer` then returns
  // 400.
  _end = UtilsDate::getTime() + seconds;
}

std::string InfoTimingPackage::getName() const {
  return TextManager::getInstance()->text(_nameKey);
}
