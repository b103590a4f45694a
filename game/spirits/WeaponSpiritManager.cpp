#include "game/spirits/WeaponSpiritManager.h"

#include "game/core/TovUtils.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"

WeaponSpiritManager::WeaponSpiritManager() = default;
WeaponSpiritManager::~WeaponSpiritManager() = default;

// TODO(spirits): the bonus without synergy.
std::string WeaponSpiritManager::getSpiritCalculation(std::string value, E_EFFECT_TYPE type, bool) const {
  const double bonus = type == E_EFFECT_TYPE::DAMAGE ? damageBonus
                       : type == E_EFFECT_TYPE::GOLD ? goldBonus
                                                     : keyBonus;
  if (bonus <= 0) return value;
  const std::string part =
      TovUtils::dropDigits(TovUtils::bigMulNum(value, TovUtils::doubleToString(bonus)), 2);
  return TovUtils::bigAddNum(std::move(value), part);
}
