#pragma once

#include "game/raid/NewRaidManager.h"

// Gives the player what the raid would, for the tests of other features.
namespace give {

// The bonuses are percentages.
inline void raidBonuses(double damage, double gold, double keys) {
  auto* raid = NewRaidManager::getInstance();
  raid->damageBonus = damage;
  raid->goldBonus = gold;
  raid->keyBonus = keys;
}

inline void raidAbilityPoints(int points) {
  NewRaidManager::getInstance()->totalAbilityPoint = points;
}

}  // namespace give
