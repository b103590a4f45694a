#include "game/player/formulas/ExtraStrikes.h"

#include <cmath>

#include "game/costumes/CostumeManager.h"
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
  if (evolved > 0) factor = std::trunc(factor * evolved);
  if (!costumes->isEquip(CostumeManager::BODY, 26)) return factor;
  const auto base = static_cast<float>(factor);
  return std::trunc(base + static_cast<float>(user->getPetLevel(place, pet::chick)) * 0.2f * base);
}

double chickStrikePercent() {
  constexpr E_ADVENTURE_PROPERTY_TYPE chickStrike = 22;
  return 100 + AdventureRelicManager::getInstance()->getRelicTotalEffect(chickStrike);
}
