#pragma once

#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/WeaponSpiritManager.h"

// Gives the player what weapon spirits would, for the tests of other features.
namespace give {

// The bonuses are percentages. They come from a spirit beyond the catalogue.
inline void spiritBonuses(double damage, double gold, double keys) {
  InfoWeaponSpirit& spirit = WeaponSpiritManager::getInstance()->getOrAddSpirit(1000);
  spirit.setHas(true);
  spirit.setEffectDmg(damage);
  spirit.setEffectGold(gold);
  spirit.setEffectKey(keys);
}

inline void knownSpirit(int number) {
  WeaponSpiritManager::getInstance()->getOrAddSpirit(number);
}

inline void ownedSpirit(int number, int level) {
  InfoWeaponSpirit& spirit = WeaponSpiritManager::getInstance()->getOrAddSpirit(number);
  spirit.setHas(true);
  spirit.setCurrentLv(level);
}

// The hero wears it, whether the player has it or not.
inline void wornSpirit(int number) {
  auto* spirits = WeaponSpiritManager::getInstance();
  spirits->setWearSpirit(spirits->getOrAddSpirit(number));
}

}  // namespace give
