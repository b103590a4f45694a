#pragma once

#include "game/core/TovSingleton.h"

// The chain of special missions.
// TODO(missions): the missions and their rewards.
class SpecialMissionManager : public TovSingleton<SpecialMissionManager> {
 public:
  // The last mission that was rewarded; 0 before the first.
  int getSpecialMissionClear() const { return _clear; }
  void setSpecialMissionClear(int mission, bool save = false);
  // Whether the current mission is done and waits for its reward.
  int getSpecialMissionComplete() const { return _complete; }
  void setSpecialMissionComplete(int complete, bool save);

 private:
  int _clear = 0;
  int _complete = 0;
};
