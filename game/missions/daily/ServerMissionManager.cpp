/*
 * Holds the missions read from their table and counts the player's deeds against them. A deed
 * enters through setServerMission, which first ends any period that is over, then raises the
 * matching counts, saves them and sends them to the server. The lists and checks all work on the
 * objects in _missions, so a count raised here shows wherever a mission from those lists is read.
 */
#include "game/missions/daily/ServerMissionManager.h"

#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/core/tables/Records.h"
#include "game/growth/GrowthRules.h"
#include "game/missions/daily/InfoServerMission.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/prison/PrisonRules.h"
#include "game/save/DataManager.h"

namespace {

bool isAnyClaimable(const Vector<InfoServerMission*>& missions) {
  return std::any_of(missions.begin(), missions.end(), std::mem_fn(&InfoServerMission::isClaimable));
}

}  // namespace

ServerMissionManager::ServerMissionManager() = default;
ServerMissionManager::~ServerMissionManager() = default;

bool ServerMissionManager::init() {
  setLoadMission();
  return true;
}

void ServerMissionManager::setLoadMission() {
  records::load(_missions, E_TABLE::DAILY_WEEKLY_MISSION, InfoServerMission::create);
  // Freshly read missions are inactive. If a period still passed for listed, the next save would
  // write an empty list over the stored counts.
  _day.wasListed = _week.wasListed = false;
}

void ServerMissionManager::setServerMission(E_DAILY_QUEST kind, int amount) {
  // Has to come before the counting, so that a deed done after the period's end counts for the new
  // one.
  checkMidnightReset();
  bool hasCounted = false;
  for (InfoServerMission* mission : _missions) {
    // A mission need not be active to be counted, but the save below writes only the active ones.
    if (mission->getMissionType() != kind || mission->isComplete() || !checkMissionCondition(kind)) continue;
    // The count stops at the goal: with 3 of 5 done, an amount of 4 gives 7 and 5 is stored.
    const int count = cappedSum(mission->getCurrentCount(), amount);
    mission->setCurrentCount(std::min(count, mission->getCompleteCount()));
    hasCounted = true;
  }
  saveServerMissionAll();
  // The play time changes every second, so it waits for the next update of another kind.
  if (!hasCounted || kind == E_DAILY_QUEST::PLAYTIME_S) return;
  // One kind may occur among the daily and the weekly missions alike, so both periods are sent.
  for (const E_MISSION_RESET_TYPE type : missionResetTypes) requestUpdateMission(nullptr, type);
}

bool ServerMissionManager::checkMissionCondition(E_DAILY_QUEST kind) const {
  switch (kind) {
    case E_DAILY_QUEST::MINERAL_BUY:
      return growth::hasLateWeapon(E_PLACE::NORMAL);
    case E_DAILY_QUEST::HELLTRIUM_GET:
      return DataManager::getHistoryDataInt(E_HISTORY_DATA::PRISON_KILL) >= prisonRules::killsToOpenHell;
    default:
      return true;
  }
}

bool ServerMissionManager::isServerMissionOpenCondition() const {
  // Either of the two is enough: the special missions cleared up to 38, or floor 120 reached in
  // the normal place.
  constexpr int openingMission = 38, openingFloor = 120;
  return SpecialMissionManager::getInstance()->getSpecialMissionClear() >= openingMission ||
         UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) >= openingFloor;
}

Vector<InfoServerMission*> ServerMissionManager::getListServerMissionInfo(E_MISSION_RESET_TYPE type) const {
  Vector<InfoServerMission*> list;
  for (InfoServerMission* mission : _missions) {
    if (mission->getResetType() == type) list.push(mission);
  }
  return list;
}

Vector<InfoServerMission*> ServerMissionManager::getListActivateServerMissionInfo(
    E_MISSION_RESET_TYPE type) const {
  Vector<InfoServerMission*> list;
  for (InfoServerMission* mission : getListServerMissionInfo(type)) {
    if (mission->isActivate()) list.push(mission);
  }
  return list;
}

InfoServerMission* ServerMissionManager::getServerMissionInfo(int idx) const {
  for (InfoServerMission* mission : _missions) {
    if (mission->getIdx() == idx) return mission;
  }
  return nullptr;
}

bool ServerMissionManager::hasReward(E_MISSION_RESET_TYPE type) const {
  // Looks only at missions that the server has listed, unlike checkServerMission, which goes
  // through all of them.
  return isAnyClaimable(getListActivateServerMissionInfo(type));
}

bool ServerMissionManager::checkServerMission() const {
  return isServerMissionOpenCondition() && isAnyClaimable(_missions);
}
