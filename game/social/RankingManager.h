#pragma once

#include "game/core/TovSingleton.h"

// The leaderboards.
// TODO(social): the boards, the own ranks and who redraws them.
class RankingManager : public TovSingleton<RankingManager> {
 public:
  // Another game scene begins.
  void sceneChange() {}
};
