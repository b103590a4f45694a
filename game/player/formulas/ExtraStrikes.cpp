/*
 * Turns levels, costumes, relics and pet equipment into the numbers of the shadow's, chick's and
 * dragon's strikes. Nothing is kept between calls, so each answer follows the state at that
 * moment.
 */
#include "game/player/formulas/ExtraStrikes.h"

#include <algorithm>
#include <cmath>

#include "game/costumes/CostumeManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/relics/AdventureRelicManager.h"

double shadowPercent(E_PLACE place) {
  constexpr E_RELIC relic = 2;
  const GameData* data = GameData::getInstance();
  const int level = UserInfo::getInstance()->getRelicLevel(place, relic);
  double percent = data->GetRelicEffect(relic, level);
  const CostumeManager* costumes = CostumeManager::getInstance();
  // Unlike the others the helmet is of no use in the prison.
  if (place == E_PLACE::NORMAL && level >= data->GetRelicMaxLevel(relic) &&
      costumes->isEquip(CostumeManager::HEAD, 27))
    percent *= 7;
  // The costume factors multiply with one another: in the normal world all three together make 7 *
  // 6 * 10 = 420 times the relic's percent.
  if (costumes->isEquip(CostumeManager::HAND, 33)) percent *= 6;
  if (costumes->isExist(CostumeManager::SETITEM, 23)) percent *= 10;
  return percent;
}

double chickStrikeFactor(E_PLACE place) {
  const UserInfo* user = UserInfo::getInstance();
  const CostumeManager* costumes = CostumeManager::getInstance();
  double factor = costumes->isExist(CostumeManager::SETITEM, 2) ? 80 : 8;
  const double evolved = PetManager::getInstance()->getPetEvolutionEffect1(
      place, pet::chick, user->getPetEvolutionLevel(place, pet::chick));
  // An evolution effect of 0 must leave the factor alone rather than wipe it out. Cutting after
  // each stage keeps the factor whole before the next one builds on it.
  if (evolved > 0) factor = std::trunc(factor * evolved);
  if (costumes->isEquip(CostumeManager::BODY, 26)) {
    const auto base = static_cast<float>(factor);
    // Adds a fifth of the factor for each chick level: a factor of 8 at level 10 becomes 8 + 10 *
    // 0.2 * 8 = 24. The sum is done in float, and since the fraction is cut off, doing it in
    // double could end on another whole number.
    factor = std::trunc(base + static_cast<float>(user->getPetLevel(place, pet::chick)) * 0.2f * base);
  }
  return std::trunc(factor * PetManager::getInstance()->getPetEquipEffect(piece::chickStrike, 1));
}

double chickStrikePercent() {
  constexpr E_ADVENTURE_PROPERTY_TYPE chickStrike = 22;
  // 100 is the unchanged strike, so a relic total of 30 gives 130.
  return 100 + AdventureRelicManager::getInstance()->getRelicTotalEffect(chickStrike);
}

DragonFire dragonFire(E_PLACE place) {
  const UserInfo* user = UserInfo::getInstance();
  const PetManager* pets = PetManager::getInstance();
  const int level = std::max(user->getPetLevel(place, pet::dragon), 1);
  const int reinforce = user->getPetReinforceLevel(place, pet::dragon);
  const int evolution = user->getPetEvolutionLevel(place, pet::dragon);
  const int costume = CostumeManager::getInstance()->isEquip(CostumeManager::HAND, 38) ? 10 : 0;

  const double most = pets->getPetEffect(place, pet::dragon, level) +
                      pets->getPetReinforceEffect(place, pet::dragon, reinforce);
  // The lower end starts at 0 on level 1 and gains four points a level, 20 at level 6, before
  // costume, evolution and equipment are added.
  const double least = level * 4 - 4 + costume + pets->getPetEvolutionEffect1(place, pet::dragon, evolution) +
                       pets->getPetEquipEffect(piece::dragonLeastShare, 0);
  // The lower end has its own bonuses and could pass the upper one; the cap keeps the range in
  // order.
  return {std::min(least, most), most};
}
