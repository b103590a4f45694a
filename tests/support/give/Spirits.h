#pragma once

#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"
#include "game/spirits/WeaponSpiritManager.h"

// Gives the player what weapon spirits would, for the tests of other features.
namespace give {

// The bonuses are percentages.
inline void spiritBonuses(double damage, double gold, double keys) {
  auto* spirits = WeaponSpiritManager::getInstance();
  spirits->damageBonus = damage;
  spirits->goldBonus = gold;
  spirits->keyBonus = keys;
}

inline void knownSpirit(int number, const std::string& icon) {
  InfoWeaponSpirit* spirit = InfoWeaponSpirit::create();
  spirit->setIconPath(icon);
  WeaponSpiritManager::getInstance()->spirits[number] = spirit;
}

// The worn spirit has a buff, which glows red.
inline void wornSpiritBuff(int spirit) {
  InfoWeaponSpiritBuff* buff = InfoWeaponSpiritBuff::create();
  buff->setIdx(spirit);
  buff->setEffectColor(Rgb::red);
  WeaponSpiritManager::getInstance()->buff = buff;
}

}  // namespace give
