#pragma once

#include "game/core/TovSingleton.h"
#include "game/player/Kinds.h"

class ObjAchievement;

// What a goal counts; the table has more of them than are named here.
enum class E_NORMAL_ACHIEVE_MISSION : int {
  PETS = 1,
  PET_LEVELS,
  PET_EVOLUTIONS,
  PET_REINFORCEMENTS,
  PET_EQUIP_COLLECTION
};

// Goals of the whole game and of the prison, each with its rewards.
// TODO(missions): the goals, their counts and rewards.
class AchievementManager : public TovSingleton<AchievementManager> {
 public:
  // Adds to what a goal has counted, or sets it.
  void setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION /*kind*/, int /*value*/, bool /*add*/) {}
  // The goal that counts an artifact's levels, or null.
  ObjAchievement* getObjAchieveNormal(E_ARTIFACT /*artifact*/) const { return nullptr; }
  // Whether a reward waits.
  bool isRewardCondition() const { return false; }
};
