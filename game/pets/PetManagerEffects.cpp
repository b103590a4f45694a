// What the pets do in a fight, by their levels, evolutions and reinforcements.

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/home/town/TownManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"

namespace {

// The seconds between two finds of the hamster.
double hamsterSeconds(int level) {
  // Levels 0 and 1 both give 20 seconds, and from level 2 on each level takes a tenth off the time
  // before it: level 3 gives 20 * 0.81 = 16.2.
  return level >= 2 ? 20 * std::pow(0.9, level - 1) : 20;
}

// The seconds between two strikes of the chick, once the artifact of attack speed hastens it.
double hastenedChickSeconds(E_PLACE place, int artifactLevel) {
  // The relic shortens the time only while costume set 9 is owned, and the floor of 0.25 belongs
  // to that step. The halving comes after it, so the foot costume can bring the result down to
  // 0.125. With artifact level 5, set 9 and relic level 40 the time is 2.5 - 1.0 - 0.5 = 1 second,
  // or 0.5 with the costume.
  constexpr E_RELIC hasteRelic = 1;
  const CostumeManager* costumes = CostumeManager::getInstance();
  double seconds = 2.5 - 0.2 * artifactLevel;
  if (costumes->isExist(CostumeManager::SETITEM, 9))
    seconds = std::max(seconds - 0.0125 * UserInfo::getInstance()->getRelicLevel(place, hasteRelic), 0.25);
  return costumes->isEquip(CostumeManager::FOOT, 38) ? seconds / 2 : seconds;
}

// What the costumes multiply the slime's keys by.
double puriringCostumeFactor() {
  const CostumeManager* costumes = CostumeManager::getInstance();
  // The bonuses compound, since each adds a share of the factor reached so far. The booster's 1.5
  // with cape 30 and a villa of level 50 becomes 1.5 + 1.5 * 0.1 = 1.65. Foot costume 22 alone
  // adds nothing while no booster time is left.
  double factor = 1;
  if (costumes->isEquip(CostumeManager::FOOT, 22) &&
      UserInfo::getInstance()->getBuffTime(buff::keyBooster) > 0)
    factor = 1.5;
  if (costumes->isEquip(CostumeManager::CAPE, 30))
    factor += factor * (0.002 * TownManager::getInstance()->getTownLevel(TownManager::VILLA));
  if (costumes->isEquip(CostumeManager::CAPE, 38)) factor += factor * 0.2;
  return factor;
}

}  // namespace

// The unit depends on the pet: seconds between finds for the hamster, a share of keys for the
// slime, plain amounts growing with the level for others. Unlisted pets give 0.
double PetManager::getPetEffect(E_PLACE place, E_PET pet, int level) const {
  const double gained = level - 1.0;
  switch (pet) {
    case pet::chick:
    case pet::mole:
      return level;
    case pet::hamster:
      return hamsterSeconds(level);
    case pet::dragon:
      return 30 + 5 * gained;
    case pet::princess:
      return 2 + 0.5 * gained;
    case pet::puriring:
      // Level 1 gives 0.00005 and level 11 gives 0.00035. The piece multiplies the share, and its
      // default of 1 leaves it unchanged when the piece does nothing.
      return (0.00005 + 0.00003 * gained) * getPetEquipEffect(piece::puriringKeys, 1);
    case pet::hong:
      return level * getPetEquipEffect(piece::hongEffect, 1);
    case pet::handsome:
      return 4.0 * level;
    case pet::penguin:
      return 50.0 * level;
    case pet::hedgehog:
      return 0.1 * level;
    case pet::gatekeeper:
      // Only the DEVIL place below level 20 grows by level, from 5 at level 1 to 8.6 at level 19.
      // From level 20 on, and in other places at once, the value is 9.
      return place == E_PLACE::DEVIL && level < 20 ? 5 + 0.2 * gained : 9;
    case pet::flash:
      // Past level 50 a level counts for 0.4, so level 60 gives 54.
      return level <= 50 ? level : 50 + 0.4 * (level - 50);
    default:
      return 0;
  }
}

double PetManager::getPetEvolutionEffect1(E_PLACE place, E_PET pet, int evolution) const {
  // The clamped step is the index into chickStrikes, whose entries cover steps 0 to 10. A higher
  // maxEvolution needs a longer table.
  const int step = std::min(evolution, maxEvolution);
  if (step < 1) return 0;
  // Steps 1, 5 and 10 raise the chance of a strike instead.
  static constexpr double chickStrikes[] = {0, 0, 2, 4, 8, 8, 16, 32, 64, 128, 128};
  switch (pet) {
    case pet::chick:
      return chickStrikes[step];
    case pet::hamster:
      if (step == 1) return 0;
      // Step 2 gives the bonus rate divided by 10000 as it is, and each later step doubles it:
      // step 5 gives 8 times as much.
      return text::toDouble(UserInfo::getInstance()->getMonsterBonusRate(place, false)) / 10000 *
             std::exp2(step - 2);
    case pet::dragon:
      return 19 + step;
    case pet::puriring:
      // Step 1 gives 0, not a neutral 1, so a caller that multiplies by this must leave it out
      // below step 2, as getPetEffectPuriringKey does.
      return step == 1 ? 0 : std::pow(1.1, step - 1);
    case pet::hong:
      return step;
    case pet::mole:
      return 0.05 * step;
    case pet::handsome:
      return std::exp2(step);
    default:
      return 0;
  }
}

double PetManager::getPetEvolutionEffect2(E_PLACE, E_PET pet, int evolution) const {
  if (pet == pet::puriring) return evolution >= 1 ? 500 : 0;
  if (pet != pet::chick) return 0;
  // Each threshold reached counts once, so evolution 7 gives 20 and evolution 10 gives 30. The
  // worn piece is added on top, even at evolution 0.
  const int tens = (evolution >= 1) + (evolution >= 5) + (evolution >= 10);
  return tens * 10 + getPetEquipEffect(piece::chickStrikeChance, 0);
}

double PetManager::getPetReinforceEffect(E_PLACE, E_PET pet, int level) const {
  if (level < 1) return 0;
  // Level 1 reads the first entry, and a level above 5 gives 0 rather than the last entry. The
  // check for level < 1 above keeps the index from going negative.
  const auto listed = [level](const std::array<double, 5>& effects) {
    return std::cmp_less_equal(level, effects.size()) ? effects[level - 1] : 0;
  };
  switch (pet) {
    case pet::chick:
    case pet::princess:
      return std::exp2(level);
    case pet::hamster:
      return std::pow(5, level);
    case pet::dragon:
      return listed({1, 2, 3, 4, 4.9});
    case pet::puriring:
      return std::pow(1.3, level);
    case pet::hong:
      return listed({5, 10, 15, 20, 30});
    case pet::mole:
      return listed({0.1, 0.2, 0.3, 0.4, 0.5});
    case pet::handsome:
      return std::pow(0.8, level);
    default:
      return 0;
  }
}

double PetManager::getPetCoolTime(E_PLACE place, E_PET pet) const {
  const UserInfo* user = UserInfo::getInstance();
  const int level = user->getPetLevel(place, pet);
  switch (pet) {
    case pet::chick: {
      const int haste = user->getArtifactLevel(place, artifact::attackSpeed);
      // Without the artifact the time stays at 2.5 seconds and the chick's equipment is not asked
      // at all.
      return haste < 1 ? 2.5
                       : hastenedChickSeconds(place, haste) * getPetEquipEffect(piece::chickCoolTime, 1);
    }
    case pet::hamster:
      // Below level 1 the piece is left out, so the plain 20 seconds remain.
      return hamsterSeconds(level) * (level < 1 ? 1 : getPetEquipEffect(piece::hamsterCoolTime, 1));
    case pet::princess:
      return level < 1 ? 2 : 2 * getPetEquipEffect(piece::princessCoolTime, 1);
    case pet::hong: {
      if (level < 1) return 2;
      const double seconds = CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, 34) ? 1 : 2;
      return seconds * getPetEquipEffect(piece::hongCoolTime, 1);
    }
    case pet::hedgehog:
      return 3;
    case pet::gatekeeper:
      return 10;
    default:
      return 0;
  }
}

std::string PetManager::getPetEffectPuriringKey(E_PLACE place, int level, int floor, int killIndex) const {
  // The slime finds a tiny share of what a revival on this floor would bring, but at least one key.
  constexpr size_t shareDigits = 7;
  // The share is scaled to a whole number because the keys are multiplied as decimal text.
  // Dropping seven digits afterwards undoes the scaling: a share of 0.00005 becomes 500, and
  // 1000000 keys times 500 is 500000000, which leaves 50. The lower bound of 0 keeps a minus sign
  // out of the text.
  const double share = std::trunc(std::max(getPetEffect(place, pet::puriring, level), 0.0) * 1e7);
  std::string keys = TovUtils::bigMulNum(GameData::getInstance()->GetPrestigeKey(place, floor),
                                         TovUtils::doubleToString(share));
  // A product of seven digits or fewer is less than one whole key, so it becomes "1". The factors
  // below still apply to that one key.
  keys = keys.size() > shareDigits ? TovUtils::dropDigits(std::move(keys), shareDigits) : "1";

  const int evolution = UserInfo::getInstance()->getPetEvolutionLevel(place, pet::puriring);
  double factor = puriringCostumeFactor();
  if (evolution >= 2) factor *= getPetEvolutionEffect1(place, pet::puriring, evolution);
  if (killIndex == 1) {
    // Floors 1, 101, 201 and so on count here, and only for the kill with index 1. There the
    // second evolution effect multiplies the factor by 500, while the equipment's factor applies
    // to that kill on any floor.
    const bool followsBoss = floor % 100 == 1;
    if (followsBoss && evolution >= 1) factor *= getPetEvolutionEffect2(place, pet::puriring, evolution);
    factor *= getPetEquipEffect(piece::puriringFirstMonster, 1);
  }
  return percentOf(std::move(keys), factor * 100);
}
