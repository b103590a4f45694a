#pragma once

#include <map>
#include <string>

#include "engine/base/Ref.h"
#include "game/core/TovSingleton.h"

class InfoWeaponSpirit;
class InfoWeaponSpiritBuff;

// Spirits of the raid seasons, bound to the hero's weapon.
// TODO(spirits): spirits, summons and contracts; they keep the bonuses up to date.
class WeaponSpiritManager : public TovSingleton<WeaponSpiritManager> {
 public:
  enum class E_EFFECT_TYPE { DAMAGE = 1, GOLD, KEY };
  enum BuffState { NO_BUFF, BUFF_COOLING, BUFF_ACTIVE };

  WeaponSpiritManager();
  ~WeaponSpiritManager() override;

  // The big number with the bonus of all owned spirits.
  std::string getSpiritCalculation(std::string value, E_EFFECT_TYPE type, bool withoutSynergy) const;
  // Null for a number that the catalogue lacks.
  InfoWeaponSpirit* getInfoWeaponSpirit(int spirit) const;
  int getCurrentMileageLv() const { return mileageLevel; }
  int getBuffState() const { return buffState; }
  // Null when the worn spirit has none.
  InfoWeaponSpiritBuff* getInfoWeaponSpiritBuff() const { return buff; }

  std::map<int, RefPtr<InfoWeaponSpirit>> spirits;
  // Percent, synergies included.
  double damageBonus = 0;
  double goldBonus = 0;
  double keyBonus = 0;
  int mileageLevel = 0;
  BuffState buffState = NO_BUFF;
  RefPtr<InfoWeaponSpiritBuff> buff;
};
