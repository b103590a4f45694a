/*
 * Works out what the spirits add to a value and runs the timed buff of the worn one. The bonuses
 * of the owned spirits are summed by effect type and passed through the relics; total damage also
 * takes in the grade synergies and a power of ten for the spirits at their maximum. The buff is a
 * small state machine: setSpiritBuff turns it on or off to suit the worn spirit, and
 * scheduleSpiritBuff moves it on by one count per call, both through _buffState and the two
 * counters.
 */
#include <algorithm>
#include <cmath>

#include "game/player/UserInfo.h"
#include "game/player/formulas/Percent.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"
#include "game/spirits/InfoWeaponSpiritGradeSynergy.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

// Tells the spirits that can't be improved any more. Where the settings name no end, none has reached it.
struct AtMaximum {
  // Read when the object is made, so one count over all the spirits looks the settings up a single
  // time.
  const std::optional<int> level = spirits::setting("spirit_max_lv");
  const std::optional<int> smelting = spirits::setting("spirit_smelting_max_lv");

  bool operator()(const InfoWeaponSpirit* spirit) const {
    return spirit && level && smelting && spirit->getCurrentLv() >= *level &&
           spirit->getCurrentSmelting() >= *smelting;
  }
};

}  // namespace

// --- Bonuses ------------------------------------------------------------------------------------

std::string WeaponSpiritManager::getSpiritCalculation(std::string value, E_EFFECT_TYPE type,
                                                      bool withoutSynergy) const {
  const bool isTotal = type == E_EFFECT_TYPE::DAMAGE && !withoutSynergy;
  const double bonus = isTotal ? getTotalDamageEffect() : getEffectSum(type);
  // A bonus of zero, below zero, NaN or infinity leaves the value as it came in. Infinity is
  // possible because the total holds a power of ten.
  if (bonus > 0 && std::isfinite(bonus)) addPercent(value, bonus);
  return value;
}

double WeaponSpiritManager::getEffectSum(E_EFFECT_TYPE type) const {
  double sum = 0;
  for (const InfoWeaponSpirit* spirit : _spirits) {
    if (spirit->isHas()) sum += spirit->getOwnEffect(type);
  }
  return InfoWeaponSpirit::withRelics(type, sum);
}

double WeaponSpiritManager::getTotalDamageEffect() const {
  const double sum = getEffectSum(E_EFFECT_TYPE::DAMAGE);
  if (sum == 0) return 0;
  // A sum of 50 with a synergy of 20 and two spirits at their maximum gives 100 * (50 + 10) =
  // 6000.
  return std::pow(10, getSpiritMaximumAll()) * (sum + sum * getSpiritSynergyAll() * 0.01);
}

WeaponSpiritManager::GradeSums WeaponSpiritManager::getGradeSums(int grade) const {
  GradeSums sums;
  for (const InfoWeaponSpirit* spirit : _spirits) {
    if (!spirit->isHas() || spirit->getGrade() != grade) continue;
    sums.levels += spirit->getCurrentLv();
    sums.smelting += spirit->getCurrentSmelting();
  }
  return sums;
}

double WeaponSpiritManager::getSpiritSynergy(int grade) const {
  const InfoWeaponSpiritGradeSynergy* synergy = getInfoWeaponSpiritGradeSynergy(grade);
  if (!synergy) return 0;
  const GradeSums sums = getGradeSums(grade);
  const double ofLevels = 100 + static_cast<double>(sums.levels) * synergy->getIncreasesLv();
  const double ofSmelting = 100 + static_cast<double>(sums.smelting) * synergy->getIncreasesSmelting();
  // The two percentages multiply instead of adding up: 10 levels at 2 each and 5 smeltings at 4
  // each give 120 * 120 / 100 - 100 = 44, not 40.
  return ofLevels * ofSmelting / 100 - 100;
}

double WeaponSpiritManager::getSpiritSynergyAll() const {
  double sum = 0;
  for (const InfoWeaponSpiritGradeSynergy* synergy : _synergies) sum += getSpiritSynergy(synergy->getGrade());
  const double relics = AdventureRelicManager::getInstance()->getRelicEffectBuffCalculator(
      E_ADVENTURE_PROPERTY_CALCULATE_TYPE::SPIRIT_SYNERGY);
  return sum + sum * relics * 0.01;
}

bool WeaponSpiritManager::getSpiritMaximum(int idx) const {
  return AtMaximum()(getInfoWeaponSpirit(idx));
}

int WeaponSpiritManager::getSpiritMaximumAll() const {
  return static_cast<int>(std::count_if(_spirits.begin(), _spirits.end(), AtMaximum()));
}

bool WeaponSpiritManager::isContractPossible(int contract) const {
  const auto floor = spirits::contractFloor(contract), cost = spirits::contractCost(contract);
  return floor && cost && UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) >= *floor &&
         _spiritStones >= *cost;
}

// --- The timed buff -----------------------------------------------------------------------------

void WeaponSpiritManager::setSpiritBuff() {
  // A buff that is already cooling or active is left alone, so repeated calls don't restart its
  // count.
  if (!_worn || !_worn->isBuffReady()) {
    _coolingSeconds = _activeSeconds = 0;
    _buffState = NO_BUFF;
  } else if (_buffState == NO_BUFF) {
    _buffState = BUFF_COOLING;
  }
}

void WeaponSpiritManager::scheduleSpiritBuff() {
  if (_buffState == NO_BUFF) return;
  const InfoWeaponSpiritBuff* buff = getInfoWeaponSpiritBuff();
  if (!buff) {
    _buffState = NO_BUFF;
  } else if (_buffState == BUFF_ACTIVE) {
    // With a duration of 10 and a cool time of 30, the buff is active for 10 calls, then cooling
    // starts at 10 and lasts 20 more.
    if (++_activeSeconds < buff->getDurationTime()) return;
    // The wait for the next one counts from this one's beginning.
    _coolingSeconds = _activeSeconds;
    _buffState = BUFF_COOLING;
  } else if (++_coolingSeconds >= buff->getCoolTime()) {
    _activeSeconds = 0;
    _buffState = BUFF_ACTIVE;
  }
}
