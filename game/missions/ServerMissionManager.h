#pragma once

#include <map>

#include "game/core/TovSingleton.h"
#include "game/missions/E_DAILY_QUEST.h"

// The daily and weekly missions.
// TODO(missions): the missions that count these events, their rewards and the saved state.
class ServerMissionManager : public TovSingleton<ServerMissionManager> {
 public:
  // Something happened so many times more.
  void setServerMission(E_DAILY_QUEST kind, int amount) { counts[kind] += amount; }

  std::map<E_DAILY_QUEST, long long> counts;
};
