/*
 * Turns one row of the missions' table into a mission and clears its progress when a period ends.
 * The values that init reads stay as they are, while the active mark, the count and the paid mark
 * change during play.
 */
#include "game/missions/daily/InfoServerMission.h"

#include <magic_enum.hpp>

#include "game/core/Json.h"
#include "game/core/TextManager.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"

InfoServerMission::InfoServerMission() = default;
InfoServerMission::~InfoServerMission() = default;

bool InfoServerMission::init(const Json& row) {
  _idx = row["idx"].toInt();
  _resetType = static_cast<E_MISSION_RESET_TYPE>(row["reset_type"].toInt());
  // The text has to match the name of an enumerator exactly, so renaming one in E_DAILY_QUEST
  // without the table turns its missions into MISSION_E_NONE.
  _kind = magic_enum::enum_cast<E_DAILY_QUEST>(row["mission_type"].toText())
              .value_or(E_DAILY_QUEST::MISSION_E_NONE);
  _titleKey = row["text"].toText();
  _completeCount = row["mission_complete_count"].toInt();
  _shortcut = static_cast<E_SHORTCUTS>(row["redirection"].toInt());
  _hasCondition = row["has_open_condition"].toInt() != 0;
  _isEventMission = row["is_event_mission"].toInt() != 0;
  _reward = ItemsManager::getInstance()->getConvertArray(row["reward"].toText());
  _passPoint = row["pass_point"].toInt();
  return true;
}

std::string InfoServerMission::getTitle() const {
  return TextManager::getInstance()->text(_titleKey);
}

Vector<InfoItems*> InfoServerMission::getListMissionReward() const {
  return _reward;
}

// Touches only this object; the copy saved on the device is cleared separately by
// ServerMissionManager::resetServerMissionData.
void InfoServerMission::resetData() {
  _isActive = false;
  _currentCount = 0;
  _isClaimed = false;
}
