// What the daily and weekly missions ask the server. Every reply carries the list of its period.

#include "game/core/TovUtils.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/missions/daily/InfoServerMission.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/shell/account/AccountManager.h"

namespace {

// An index of 0 makes the three requests below answer at once with (true, 0) and send nothing, so
// a caller sees success although no list has arrived.
int player() {
  return AccountManager::getInstance()->getUserIdx();
}

// Each pair is built as a model of its own and the two are joined into one object: a mission with
// idx 7 and a count of 3 goes out as idx 7, count 3.
TovHttpModelNew countOf(const InfoServerMission& mission) {
  std::vector<TovHttpModelNew> members(2);
  members[0].setData("idx", mission.getIdx());
  members[1].setData("count", mission.getCurrentCount());
  TovHttpModelNew object;
  object.setData("", members, true);
  return object;
}

}  // namespace

// The callback is kept in its period and not in the request, so a second request of the same type
// replaces the callback of the first.
void ServerMissionManager::requestInfoMission(Done done, E_MISSION_RESET_TYPE type, bool merge) {
  periodOf(type).infoDone = std::move(done);
  if (player() == 0) return periodOf(type).infoDone.call(true, 0);
  TovHttpNew request(HttpRequest::Type::GET,
                     TovUtils::format("/v1/mission/info/list/%d/%d", player(), static_cast<int>(type)));
  request.send(whileAlive(
      this, [this, type, merge](const ServerReply& reply) { responseInfoMission(reply, type, merge); }));
}

void ServerMissionManager::responseInfoMission(const ServerReply& reply, E_MISSION_RESET_TYPE type,
                                               bool merge) {
  // A refused reply gives (false, 0) and writes nothing; an accepted one is written before the
  // callback hears (true, 1).
  if (!applyList(reply, type, merge)) return periodOf(type).infoDone.call(false, 0);
  writeJsonServerMission(type);
  periodOf(type).infoDone.call(true, 1);
}

void ServerMissionManager::requestUpdateMission(Done done, E_MISSION_RESET_TYPE type) {
  // An empty callback leaves the stored one in place, so a call without one doesn't drop what an
  // earlier caller set.
  if (done) _updateDone = std::move(done);
  if (player() == 0) return _updateDone.call(true, 0);
  std::vector<TovHttpModelNew> counts;
  for (const InfoServerMission* mission : getListActivateServerMissionInfo(type))
    counts.push_back(countOf(*mission));
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/mission/UpdatemissionCount");
  request.setData("_reset_type", static_cast<int>(type));
  request.setDataObjecArray("_mission_list", counts);
  request.setData("_season", getSeason(type));
  request.send(
      whileAlive(this, [this, type](const ServerReply& reply) { responseUpdateMission(reply, type); }));
}

void ServerMissionManager::responseUpdateMission(const ServerReply& reply, E_MISSION_RESET_TYPE type) {
  if (!applyList(reply, type)) return _updateDone.call(false, 0);
  saveServerMissionAll();
  _updateDone.call(true, 1);
}

void ServerMissionManager::requestMissionReward(const InfoServerMission* mission, Done done) {
  _rewardDone = std::move(done);
  if (player() == 0) return _rewardDone.call(true, 0);
  // Read now because the reply handler captures only the type; it must not depend on the mission
  // object still being there when the answer comes.
  const E_MISSION_RESET_TYPE type = mission->getResetType();
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/mission/CompleteMission");
  request.setData("_reset_type", static_cast<int>(type));
  request.setData("_idx", mission->getIdx());
  request.setData("_season", getSeason(type));
  request.send(
      whileAlive(this, [this, type](const ServerReply& reply) { responseMissionReward(reply, type); }));
}

void ServerMissionManager::responseMissionReward(const ServerReply& reply, E_MISSION_RESET_TYPE type) {
  if (!applyList(reply, type)) return _rewardDone.call(false, 0);
  const bool isWeekly = type == E_MISSION_RESET_TYPE::WEEKLY;
  // A weekly reward reports to QUEST_WEEKLY_DONE and every other type to QUEST_DAILY_DONE, and
  // only once the reply has been accepted.
  setServerMission(isWeekly ? E_DAILY_QUEST::QUEST_WEEKLY_DONE : E_DAILY_QUEST::QUEST_DAILY_DONE, 1);
  ItemsManager::getInstance()->applyReply(reply, true);
  _rewardDone.call(true, 1);
}

bool ServerMissionManager::applyList(const ServerReply& reply, E_MISSION_RESET_TYPE type, bool merge) {
  constexpr int noSeason = -1;
  const int season = reply["_season"].toInt(noSeason);
  // Refused before the reset time, the missions or wasListed are touched, so a failed request
  // leaves the period as it was.
  if (season == noSeason) return false;
  Period& period = periodOf(type);
  period.resetTime = reply["_reset_time"].toTime();
  // Has to run ahead of the loop, or a reset could undo the flags and counts that this reply
  // brings.
  checkMissionReset(type, season);
  for (const Json listed : reply["_mission_list"]) {
    InfoServerMission* mission = getServerMissionInfo(listed["idx"].toInt());
    // A mission that the server lists but the manager doesn't know is skipped, and the rest of the
    // list still counts.
    if (!mission) continue;
    mission->setIsActivate(true);
    mission->raiseCurrentCount(listed["cureent_complete_count"].toInt());
    mission->setIsServerComplete(listed["is_complete"].toBool());
  }
  // When the list of the start has failed, the first one to arrive has to bring the saved counts back.
  if (merge || !period.wasListed) loadServerMissionData(type);
  // Set only by an accepted reply, so after a refused one the next still loads the saved counts.
  period.wasListed = true;
  return true;
}
