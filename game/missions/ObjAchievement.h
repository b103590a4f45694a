#pragma once

#include "engine/base/Ref.h"

enum class E_NORMAL_ACHIEVE_MISSION : int;

// One goal with the player's progress.
// TODO(missions): its steps, count and reward.
class ObjAchievement : public Ref {
 public:
  // What the goal counts.
  E_NORMAL_ACHIEVE_MISSION getNormalMission() const { return _normalMission; }

 private:
  E_NORMAL_ACHIEVE_MISSION _normalMission{};
};
