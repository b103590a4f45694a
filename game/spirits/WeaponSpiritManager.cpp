#include "game/spirits/WeaponSpiritManager.h"

#include "game/player/Percent.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"

WeaponSpiritManager::WeaponSpiritManager() = default;
WeaponSpiritManager::~WeaponSpiritManager() = default;

// TODO(spirits): the bonus without synergy.
std::string WeaponSpiritManager::getSpiritCalculation(std::string value, E_EFFECT_TYPE type, bool) const {
  const double bonus = type == E_EFFECT_TYPE::DAMAGE ? damageBonus
                       : type == E_EFFECT_TYPE::GOLD ? goldBonus
                                                     : keyBonus;
  if (bonus > 0) addPercent(value, bonus);
  return value;
}
