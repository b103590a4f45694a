#pragma once

#include <cstdint>
#include <map>

#include "game/core/TovSingleton.h"
#include "game/missions/E_DAILY_QUEST.h"
#include "game/missions/E_MISSION_RESET_TYPE.h"

// The daily and weekly missions.
// TODO(missions): the missions that count these events, their rewards and the saved state.
class ServerMissionManager : public TovSingleton<ServerMissionManager> {
 public:
  // Something happened so many times more.
  void setServerMission(E_DAILY_QUEST kind, int amount) { counts[kind] += amount; }
  // Begins new missions when their day or week has passed.
  void checkMidnightReset() {}
  // When that is, in seconds since the epoch.
  int64_t getResetTime(E_MISSION_RESET_TYPE /*type*/) const { return 0; }
  // Whether the player has come far enough to get them.
  bool isServerMissionOpenCondition() const { return false; }
  // Whether a reward waits: of a daily mission, of a weekly one, of either.
  bool isServerMissionCompleteDaily() const { return false; }
  bool isServerMissionCompleteWeekly() const { return false; }
  bool checkServerMission() const { return false; }

  std::map<E_DAILY_QUEST, long long> counts;
};
