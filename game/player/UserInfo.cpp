/*
 * Builds the state of a new player and begins each new life in the normal and the devil world.
 * Creation runs init, which clears the lasting progress and then goes through the same two resets
 * that a later revival uses. Those touch only what a life loses, so artifacts, pets and stones
 * outlive them.
 */
#include "game/player/UserInfo.h"

#include <algorithm>

#include "engine/nodes/Node.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/OneInstance.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"

UserInfo* UserInfo::getInstance() {
  return OneInstance<UserInfo>::get();
}

void UserInfo::destroyInstance() {
  OneInstance<UserInfo>::destroy();
}

UserInfo::~UserInfo() = default;

bool UserInfo::init() {
  const auto* data = GameData::getInstance();
  // Set only here: the resets leave the mine's clocks running.
  for (E_MINERAL mineral = _mineTime.first; mineral <= _mineTime.last; ++mineral)
    _mineTime.set(mineral, data->GetMineSpendTime(mineral));
  resetEveryThing();
  return true;
}

void UserInfo::resetEveryThing() {
  _buffTime.fill(0);
  _adsTime.fill(0);
  _myhomeAdsTime.fill(0);
  _myhomeLevel.fill(0);
  _myhomeWatchcount.fill(0);

  _artifactLevel.fill(0);
  // Stored as 1, since everybody owns these two.
  for (const E_ARTIFACT owned : {artifact::prisonWeapon, artifact::pickaxe})
    setArtifactLevel(E_PLACE::NORMAL, owned, 0, false);
  _artifactReinforce.clear();
  _artifactDevil.fill(false);
  // Position 0 is owned from the start, so this must follow the fill.
  _artifactDevil.set(0, true);
  _relicLevel.fill(0);
  _honorLevel.fill(0);

  _petLevel.fill(0);
  _petReinforce.fill(0);
  _petEvolution.fill(0);
  _petEvolutionReward.fill(0);
  _petSkin.fill(0);
  _petSkinsBought.clear();
  _petLevelDevil.fill(0);
  _petGradeDevil.fill(1);
  _petEquipSlots.fill({});
  PetManager::getInstance()->resetPetEquip();

  _stoneFirst.fill(0);
  _stoneSecond.fill(0);
  _stoneStorage = 0;
  _mineral.fill(0);
  _monsterSoul.fill(0);
  _monsterSoulLevel.fill(0);

  _equipDevil.fill(1);
  _equipReinforceDevil.fill(0);

  resetNormal(-1);
  resetDevil();
}

void UserInfo::resetNormal(int startFloor) {
  constexpr int newGame = -1;
  constexpr int highStart = 1000;
  UserInfoMoney::getInstance()->resetNormal();
  _floorCount = 1;
  for (E_QUEST quest = _questTime.first; quest <= _questTime.last; ++quest)
    _questTime.set(quest, GameData::getInstance()->GetQuestSpendTime(E_PLACE::NORMAL, quest));

  // Even when all is kept, the floor count and the quest clocks above have already restarted.
  const bool keepsAll = startFloor != newGame && UserInfoStack::getInstance()->getReviveSpecial() > 0 &&
                        CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, 30);
  if (!keepsAll) {
    _questLevel.fill(startFloor > highStart ? 1 : 0);
    // Floor 1000 itself is not high. From 1001 with permanent weapon 60 the hero gets max(58, 60)
    // = 60 at level 5; from 500 with permanent weapon 1 he gets weapon 1 at level 1.
    _equip = std::max(startFloor > highStart ? 58 : 1, _equipPermanent);
    _equipVisual = _equip;
    _equipLevel = _equip == 1 ? 1 : 5;
  }
  // Outside the branch, so a kept weapon also counts as this life's first.
  _equipReborn = _equip;
  if (startFloor != newGame) DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
}

void UserInfo::resetDevil() {
  UserInfoMoney::getInstance()->resetDevil();
  _floorCountDevil = 1;
  for (E_QUEST quest = _questTimeDevil.first; quest <= _questTimeDevil.last; ++quest)
    _questTimeDevil.set(quest, GameData::getInstance()->GetQuestSpendTime(E_PLACE::DEVIL, quest));
  _questLevelDevil.fill(0);
  _questLevelDevil.set(1, 1);
  // Only levels fall to 0; the items and their reinforcement stay.
  _equipLevelDevil.fill(0);
}
