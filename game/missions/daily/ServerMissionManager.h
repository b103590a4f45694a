#pragma once

#include <cstdint>
#include <functional>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/missions/daily/E_DAILY_QUEST.h"
#include "game/missions/daily/E_MISSION_RESET_TYPE.h"

class InfoServerMission;
class ServerReply;

// The daily and weekly missions. The device counts what the player does; the server says when a period ends,
// and pays. A feature reports a deed in one line:
//
//   ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::REVIVE, 1);
class ServerMissionManager : public TovSingleton<ServerMissionManager> {
 public:
  // (true, 1) after a good reply, (false, 0) after a bad one, and (true, 0) at once before the login.
  using Done = std::function<void(bool succeeded, int code)>;

  ServerMissionManager();
  ~ServerMissionManager() override;
  bool init() override;

  // --- Counting (ServerMissionManager.cpp) --------------------------------------------------------------
  // Reads the missions anew, without their counts.
  void setLoadMission();
  // Something happened so many times more. All but the play time goes to the server at once.
  void setServerMission(E_DAILY_QUEST kind, int amount);
  // Whether the player has come far enough for missions of the kind to count.
  bool checkMissionCondition(E_DAILY_QUEST kind) const;
  // Whether he has come far enough to be shown any.
  bool isServerMissionOpenCondition() const;

  // The missions in the order of their table: all of a period, or those that the server has listed.
  Vector<InfoServerMission*> getListServerMissionInfo(E_MISSION_RESET_TYPE type) const;
  Vector<InfoServerMission*> getListActivateServerMissionInfo(E_MISSION_RESET_TYPE type) const;
  // Null for a number that the table lacks.
  InfoServerMission* getServerMissionInfo(int idx) const;

  // Whether the reward of a listed mission waits.
  bool isServerMissionCompleteDaily() const { return hasReward(E_MISSION_RESET_TYPE::DAILY); }
  bool isServerMissionCompleteWeekly() const { return hasReward(E_MISSION_RESET_TYPE::WEEKLY); }
  // Whether the missions are open and any reward waits.
  bool checkServerMission() const;

  // --- Periods and what is saved of them (ServerMissionManagerPeriods.cpp) ------------------------------
  // The server's number for the running day or week.
  int getSeason(E_MISSION_RESET_TYPE type) const;
  // When the period ends, in seconds since the epoch; 0 until the server has said so.
  int64_t getResetTime(E_MISSION_RESET_TYPE type) const { return periodOf(type).resetTime; }

  // --- The server (ServerMissionManagerRequests.cpp) ----------------------------------------------------
  // Fetches the list. With the merge, what the device had counted in its last run is added to it.
  void requestInfoMission(Done done, E_MISSION_RESET_TYPE type, bool merge);
  // Sends the counts in the background; a screen that waits for them shows its own spinner. Both periods
  // share one callback, which an empty one doesn't replace.
  void requestUpdateMission(Done done, E_MISSION_RESET_TYPE type);
  void requestMissionReward(const InfoServerMission* mission, Done done);

 private:
  struct Period {
    int64_t resetTime = 0;
    // Until a list has come no mission is active, and a save would wipe the counts of the last run.
    bool wasListed = false;
    StoredCallback<bool, int> infoDone;
  };
  Period& periodOf(E_MISSION_RESET_TYPE type) { return type == E_MISSION_RESET_TYPE::WEEKLY ? _week : _day; }
  const Period& periodOf(E_MISSION_RESET_TYPE type) const {
    return type == E_MISSION_RESET_TYPE::WEEKLY ? _week : _day;
  }
  bool hasReward(E_MISSION_RESET_TYPE type) const;

  // Begins the next day or week when its time has come, so that no count of the last one goes into it. The
  // server's next list confirms it.
  void checkMidnightReset();
  // Forgets the counts of another period than this one.
  void checkMissionReset(E_MISSION_RESET_TYPE type, int season);
  void resetServerMission(E_MISSION_RESET_TYPE type);
  void resetServerMissionData(E_MISSION_RESET_TYPE type);
  void saveServerMissionAll() const;
  void writeJsonServerMission(E_MISSION_RESET_TYPE type) const;
  void loadServerMissionData(E_MISSION_RESET_TYPE type);

  void responseInfoMission(const ServerReply& reply, E_MISSION_RESET_TYPE type, bool merge);
  void responseUpdateMission(const ServerReply& reply, E_MISSION_RESET_TYPE type);
  void responseMissionReward(const ServerReply& reply, E_MISSION_RESET_TYPE type);
  // False, with nothing changed, for a reply that names no period.
  bool applyList(const ServerReply& reply, E_MISSION_RESET_TYPE type, bool merge = false);

  Vector<InfoServerMission*> _missions;
  Period _day;
  Period _week;
  StoredCallback<bool, int> _updateDone;
  StoredCallback<bool, int> _rewardDone;
};
