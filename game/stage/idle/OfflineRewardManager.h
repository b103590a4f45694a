#pragma once

#include "game/core/TovSingleton.h"

// Rewards the time that the player was away.
// TODO(stage): the rewards.
class OfflineRewardManager : public TovSingleton<OfflineRewardManager> {
 public:
  // The player is here now; the time away counts from the last call.
  void setOfflineLastTime();
};
