// The guild's daily and weekly missions. The server counts them, and each of its replies carries both lists.

#include <algorithm>

#include "game/adventure/AdventureManager.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"

using ModelInfo::InfoQuest;

// Returns the guild's own mission objects in their present order, so a later readMissions changes
// them in this list too.
Vector<InfoQuest*> AdventureManager::getListMissionFromType(E_ADVENTURE_MISSION_TYPE type) const {
  Vector<InfoQuest*> ofType;
  for (InfoQuest* mission : _missions) {
    if (mission->listType == static_cast<int>(type)) ofType.push(mission);
  }
  return ofType;
}

// The idx is matched together with the list type, so a daily and a weekly mission with the same
// idx stay apart.
InfoQuest* AdventureManager::getInfoMission(E_ADVENTURE_MISSION_TYPE type, int idx) const {
  for (InfoQuest* mission : _missions) {
    if (mission->listType == static_cast<int>(type) && mission->idx == idx) return mission;
  }
  return nullptr;
}

// With a target of 5, a count of 5 or more can be claimed and 4 can't. Once rewarded, a mission is
// out whatever its count.
bool AdventureManager::isClaimable(const InfoQuest& mission) {
  return !mission.isRewarded && mission.count >= mission.targetCount;
}

// True while at least one reward waits to be claimed, not when all missions are done. It turns
// false again after the last claim, and is false for an empty list.
bool AdventureManager::isMissionComplete() const {
  return std::any_of(_missions.begin(), _missions.end(),
                     [](const InfoQuest* mission) { return isClaimable(*mission); });
}

// Updates the missions already held and neither adds nor removes any. An entry in the reply that
// matches none of them is ignored.
void AdventureManager::readMissions(const ServerReply& reply) {
  for (const char* list : {"_mission_list", "_week_mission_list"}) {
    for (const Json listed : reply[list]) {
      for (InfoQuest* mission : _missions) {
        // The entry's "type" names the list it belongs to and is compared with listType. The
        // mission's own type field is filled from "task_type" below; the two must not be mixed up.
        if (mission->idx != listed["idx"].toInt() || mission->listType != listed["type"].toInt()) continue;
        mission->isRewarded = listed["is_complete"].toBool();
        mission->type = listed["task_type"].toInt();
        mission->targetCount = listed["task_count"].toCount();
        mission->count = listed["cureent_task_count"].toCount();
      }
    }
  }
}

void AdventureManager::requestMissionInfo(Done done) {
  // Stored before sending, because responseMissionInfo answers through this field and not through
  // a parameter.
  _missionListDone = std::move(done);
  _isDispatching = true;
  TovHttpNew request = TovHttpNew::aboutPlayer("/adventure/mission/list/%d");
  send(request, &AdventureManager::responseMissionInfo);
}

void AdventureManager::responseMissionInfo(const ServerReply& reply) {
  // Listeners are told even after a refusal, though the missions are then unchanged.
  if (isRefused(reply, _missionListDone)) return _missionEvent.invoke();
  readMissions(reply);
  // Comes after readMissions, so listeners see the new counts, and before the callback of whoever
  // asked.
  _missionEvent.invoke();
  _missionListDone.call(true, 1);
}

// Claims one mission, named by list type and idx. Nothing is marked as rewarded here; that state
// comes from the server's reply.
void AdventureManager::requestMissionComplete(Done done, E_ADVENTURE_MISSION_TYPE type, int idx) {
  _missionDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/adventure/RewardAdventureMission");
  request.setData("_type", static_cast<int>(type));
  request.setData("_idx", idx);
  send(request, &AdventureManager::responseMissionComplete);
}

void AdventureManager::requestMissionAllComplete(Done done) {
  _allMissionsDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/adventure/RewardALLAdventureMission");
  send(request, &AdventureManager::responseMissionAllComplete);
}

// Takes the waiting callback as a parameter, so it isn't tied to one kind of claim. Missions and
// items are brought up to date before the callback runs, and the event fires last, after a refusal
// as well.
void AdventureManager::takeMissionReward(const ServerReply& reply, Waiting& waiting) {
  if (!isRefused(reply, waiting)) {
    readMissions(reply);
    ItemsManager::getInstance()->applyReply(reply, true);
    waiting.call(true, 1);
  }
  _missionEvent.invoke();
}
