/*
 * Estimates the damage per second as a big number in a string. The average attack of the hero is
 * multiplied by how often it happens; in the normal world the shadow's percentage and the chick's
 * damage, with its second strikes, come on top.
 */
#include "game/player/formulas/DamagePerSecond.h"

#include <algorithm>
#include <cmath>

#include "game/core/TovUtils.h"
#include "game/pets/PetManager.h"
#include "game/player/Attackers.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/ExtraStrikes.h"
#include "game/player/formulas/Percent.h"

namespace {

// How often something happens that takes this long, in percent.
double perSecond(double seconds) {
  // A time of 0.3 seconds gives 333, with the fraction cut off. A time of 0 or less gives 0 and is
  // never divided by.
  return seconds > 0 ? std::trunc(1 / seconds * 100) : 0;
}

// One attack on average, in two parts.
struct Attack {
  std::string normal;
  std::string critical;

  Attack(E_PLACE place, E_CHARACTER character) {
    UserInfo* user = UserInfo::getInstance();
    // The limits keep both weights between 0 and 100. At a chance of 30, a normal damage of 100
    // and a critical one of 500 give 70 + 150 = 220.
    const int chance =
        std::clamp(user->getCriticalRatePercent(place, character == attacker::hero, false), 0, 100);
    normal = percentOf(user->getAttackDamage(place, character, false, false), 100 - chance);
    critical = percentOf(user->getAttackDamage(place, character, true, false), chance);
  }
  std::string sum() const { return TovUtils::bigAddNum(normal, critical); }
};

// What the second strikes of an evolved chick add to an attack.
std::string strikes(E_PLACE place, const Attack& attack) {
  const UserInfo* user = UserInfo::getInstance();
  const PetManager* pets = PetManager::getInstance();
  const int evolution = user->getPetEvolutionLevel(place, pet::chick);
  if (evolution < 1) return "0";

  const std::string times = TovUtils::doubleToString(chickStrikeFactor(place));
  const std::string damage = TovUtils::bigAddNum(TovUtils::bigMulNum(attack.normal, times),
                                                 TovUtils::bigMulNum(attack.critical, times));
  // The cast cuts the chance to a whole percent.
  const auto chance = static_cast<int>(pets->getPetEvolutionEffect2(place, pet::chick, evolution));
  return percentOf(percentOf(damage, chance), chickStrikePercent());
}

std::string chickDamage(E_PLACE place) {
  if (UserInfo::getInstance()->getPetLevel(place, pet::chick) == 0) return "0";
  const Attack attack(place, attacker::chick);
  return percentOf(TovUtils::bigAddNum(attack.sum(), strikes(place, attack)),
                   perSecond(PetManager::getInstance()->getPetCoolTime(place, pet::chick)));
}

}  // namespace

std::string damagePerSecond(E_PLACE place) {
  std::string damage = percentOf(Attack(place, attacker::hero).sum(),
                                 perSecond(UserInfo::getInstance()->getAttackSpeed(place)));
  if (place != E_PLACE::NORMAL) return damage;
  // The shadow has to come before the chick is added, so that it raises the hero's damage alone.
  if (const double shadow = shadowPercent(place); shadow > 0) addPercent(damage, shadow);
  return TovUtils::bigAddNum(damage, chickDamage(place));
}
