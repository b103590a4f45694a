#include "game/spirits/WeaponSpiritManager.h"

#include "game/player/formulas/Percent.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"

WeaponSpiritManager::WeaponSpiritManager() = default;
WeaponSpiritManager::~WeaponSpiritManager() = default;

InfoWeaponSpirit* WeaponSpiritManager::getInfoWeaponSpirit(int spirit) const {
  const auto found = spirits.find(spirit);
  return found == spirits.end() ? nullptr : found->second.get();
}

// TODO(spirits): the bonus without synergy.
std::string WeaponSpiritManager::getSpiritCalculation(std::string value, E_EFFECT_TYPE type, bool) const {
  const double bonus = type == E_EFFECT_TYPE::DAMAGE ? damageBonus
                       : type == E_EFFECT_TYPE::GOLD ? goldBonus
                                                     : keyBonus;
  if (bonus > 0) addPercent(value, bonus);
  return value;
}
