/*
 * Works out a monster's rank from its place in the dungeon, and from the rank its hit points and
 * its pay. rankOf comes first, as hitPointsOf and bonusOf take its result. The functions keep no
 * state of their own and read the player, costumes, pets and remote values afresh at each call.
 * Only rollMonsterSoul changes the player.
 */
#include "game/stage/actors/KillRules.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/ParameterManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/shell/platform/TovRemoteConfig.h"

namespace kill_rules {

Rank rankOf(int floor, int count) {
  if (count != monstersPerFloor) return Rank::ordinary;
  // The hundreds must be tested before the tens, which they also divide by: the last monster of
  // floor 300 is a boss, that of 310 a tenthFloor, that of 311 a floorEnd.
  if (floor % 100 == 0) return Rank::boss;
  return floor % 10 == 0 ? Rank::tenthFloor : Rank::floorEnd;
}

std::string hitPointsOf(Rank rank, std::string ordinary) {
  switch (rank) {
    case Rank::ordinary:
      break;
    case Rank::floorEnd:
      return TovUtils::bigMulNum(std::move(ordinary), "5");
    case Rank::tenthFloor:
      // A zero at the end multiplies the decimal text by ten. "0" is left alone, or it would
      // become "00".
      return ordinary == "0" ? ordinary : std::move(ordinary) + '0';
    case Rank::boss:
      return TovUtils::bigMulNum(std::move(ordinary), "50");
  }
  return ordinary;
}

int percentLeftByHandsome(E_PLACE place) {
  const UserInfo* user = UserInfo::getInstance();
  if (!user->getPet(place, pet::handsome)) return 100;
  const PetManager* pets = PetManager::getInstance();
  const int cut =
      text::toInt(pets->getPetEffect(place, pet::handsome, user->getPetLevel(place, pet::handsome)));
  const double reinforced =
      pets->getPetReinforceEffect(place, pet::handsome, user->getPetReinforceLevel(place, pet::handsome));
  // The reinforcement is a factor on what is left: a cut of 30 leaves 70, and a factor of 0.5
  // makes that 35. Zero means no reinforcement. A cut above 100 ends at 0.
  return std::max(0, reinforced > 0 ? text::toInt((100 - cut) * reinforced) : 100 - cut);
}

Bonus bonusOf(Rank rank) {
  const CostumeManager* costumes = CostumeManager::getInstance();
  Bonus bonus;
  switch (rank) {
    case Rank::ordinary:
      break;
    case Rank::floorEnd:
      bonus.keys = TovRemoteConfig::GetRemoteValueInt("BONUS_1F_KEY");
      break;
    case Rank::tenthFloor:
      bonus.keys = TovRemoteConfig::GetRemoteValueInt("BONUS_10F_KEY");
      bonus.gems = TovRemoteConfig::GetRemoteValueInt("BONUS_10F_GEM");
      break;
    case Rank::boss:
      bonus.keys = TovRemoteConfig::GetRemoteValueInt("BONUS_100F_KEY");
      bonus.gems = TovRemoteConfig::GetRemoteValueInt("BONUS_100F_GEM");
      if (costumes->isEquip(CostumeManager::HAND, 39)) ++bonus.gems;
      break;
  }
  // Doubling comes after the switch so that it covers the keys of each rank; an ordinary monster's
  // 0 stays 0.
  if (costumes->isEquip(CostumeManager::HAND, 5)) bonus.keys *= 2;
  return bonus;
}

int pointsOfThousandthFloor() {
  return CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, 27) ? 3 : 2;
}

bool rollMonsterSoul(bool save) {
  constexpr int kindsOfMonsters = 210;
  // With a rate of 5 the rolls 1 to 5 win a soul, and a rate of 0 gives none.
  if (Random::between(1, 100) > ParameterManager::getInstance()->getParameterInteger("monster_soul_rate"))
    return false;
  UserInfo::getInstance()->addMonsterSoul(Random::between(1, kindsOfMonsters), 1, save);
  return true;
}

}  // namespace kill_rules
