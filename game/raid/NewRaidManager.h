#pragma once

#include "game/core/TovSingleton.h"

class InfoRaidTamrinStat;
enum class E_RAID_ACCRUE_EFFECT_TYPE { DAMAGE = 1, GOLD, KEY };

// The seasonal dragon raid.
// TODO(raid): the raid; its ability points give the bonuses.
class NewRaidManager : public TovSingleton<NewRaidManager> {
 public:
  // A bonus that the raids have earned, in percent.
  double getAccrueEffect(E_RAID_ACCRUE_EFFECT_TYPE type) const {
    switch (type) {
      case E_RAID_ACCRUE_EFFECT_TYPE::DAMAGE:
        return damageBonus;
      case E_RAID_ACCRUE_EFFECT_TYPE::GOLD:
        return goldBonus;
      default:
        return keyBonus;
    }
  }
  int getTotalAbilityPoint() const { return totalAbilityPoint; }
  // Null for a number that there is not.
  InfoRaidTamrinStat* getStat(int /*idx*/) const { return nullptr; }

  int getDragonBall() const { return _dragonBall; }
  void setDragonBall(int count) { _dragonBall = count; }

  // The raid opens with floor 1000 or with the first revival.
  bool isRaidEnterCondition() const;
  // What waits for the player: attacks that are left, a level that can be bought, a mission's reward.
  int getAttackCount() const { return 0; }
  bool isLevelUpPossible() const { return false; }
  bool isMissionComplete() const { return false; }

  double damageBonus = 0;
  double goldBonus = 0;
  double keyBonus = 0;
  int totalAbilityPoint = 0;

 private:
  int _dragonBall = 0;
};
