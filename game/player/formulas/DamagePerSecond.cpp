#include "game/player/formulas/DamagePerSecond.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/relics/AdventureRelicManager.h"

namespace {

constexpr E_CHARACTER heroAttacks = 0;
constexpr E_CHARACTER chickAttacks = 3;

// How often something happens that takes this long, in percent.
double perSecond(double seconds) {
  return seconds > 0 ? std::trunc(1 / seconds * 100) : 0;
}

// One attack on average, in two parts.
struct Attack {
  std::string normal;
  std::string critical;

  Attack(E_PLACE place, E_CHARACTER character) {
    UserInfo* user = UserInfo::getInstance();
    const int chance =
        std::clamp(user->getCriticalRatePercent(place, character == heroAttacks, false), 0, 100);
    normal = percentOf(user->getAttackDamage(place, character, false, false), 100 - chance);
    critical = percentOf(user->getAttackDamage(place, character, true, false), chance);
  }
  std::string sum() const { return TovUtils::bigAddNum(normal, critical); }
};

// In percent of the hero's damage.
double relicDamage(E_PLACE place) {
  constexpr E_RELIC relic = 2;
  const GameData* data = GameData::getInstance();
  const CostumeManager* costumes = CostumeManager::getInstance();
  const int level = UserInfo::getInstance()->getRelicLevel(place, relic);
  double effect = data->GetRelicEffect(relic, level);
  if (costumes->isEquip(CostumeManager::HEAD, 27) && level >= data->GetRelicMaxLevel(relic))
    effect += 6 * effect;
  if (costumes->isEquip(CostumeManager::HAND, 33)) effect += 5 * effect;
  if (costumes->isExist(CostumeManager::SETITEM, 23)) effect *= 10;
  return effect;
}

// What the second strikes of an evolved chick add to an attack.
std::string strikes(E_PLACE place, const Attack& attack) {
  constexpr E_ADVENTURE_PROPERTY_TYPE strikeDamage = 22;
  const UserInfo* user = UserInfo::getInstance();
  const PetManager* pets = PetManager::getInstance();
  const CostumeManager* costumes = CostumeManager::getInstance();
  const int evolution = user->getPetEvolutionLevel(place, pet::chick);
  if (evolution < 1) return "0";

  int factor = costumes->isExist(CostumeManager::SETITEM, 2) ? 80 : 8;
  if (const double effect = pets->getPetEvolutionEffect1(place, pet::chick, evolution); effect > 0)
    factor = text::toInt(factor * effect);
  if (costumes->isEquip(CostumeManager::BODY, 26)) {
    const auto start = static_cast<float>(factor);
    factor = text::toInt(start + static_cast<float>(user->getPetLevel(place, pet::chick)) * 0.2f * start);
  }
  const std::string times = std::to_string(factor);
  const std::string damage = TovUtils::bigAddNum(TovUtils::bigMulNum(attack.normal, times),
                                                 TovUtils::bigMulNum(attack.critical, times));
  const auto chance = static_cast<int>(pets->getPetEvolutionEffect2(place, pet::chick, evolution));
  return percentOf(percentOf(damage, chance),
                   100 + AdventureRelicManager::getInstance()->getRelicTotalEffect(strikeDamage));
}

std::string chickDamage(E_PLACE place) {
  if (UserInfo::getInstance()->getPetLevel(place, pet::chick) == 0) return "0";
  const Attack attack(place, chickAttacks);
  return percentOf(TovUtils::bigAddNum(attack.sum(), strikes(place, attack)),
                   perSecond(PetManager::getInstance()->getPetCoolTime(place, pet::chick)));
}

}  // namespace

std::string damagePerSecond(E_PLACE place) {
  std::string damage =
      percentOf(Attack(place, heroAttacks).sum(), perSecond(UserInfo::getInstance()->getAttackSpeed(place)));
  if (place != E_PLACE::NORMAL) return damage;
  if (const double relic = relicDamage(place); relic > 0) addPercent(damage, relic);
  return TovUtils::bigAddNum(damage, chickDamage(place));
}
