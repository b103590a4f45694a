#pragma once

#include "game/core/TovSingleton.h"

// The chain of special missions.
// TODO(missions): the missions, their rewards and the saved state.
class SpecialMissionManager : public TovSingleton<SpecialMissionManager> {
 public:
  // The last mission that was rewarded; 0 before the first.
  int getSpecialMissionClear() const { return _clear; }
  void setSpecialMissionClear(int mission) { _clear = mission; }

 private:
  int _clear = 0;
};
