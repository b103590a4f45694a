/*
 * Fills the game's shared singletons with a player who holds bonuses from many sources, so that a
 * formula has to combine them. The values go straight into UserInfo, the managers and the pass,
 * partly through the give helpers, and nothing is returned: a formula called afterwards reads them
 * from there. Some later lines overwrite what a loop before them wrote, so the order matters.
 */
#include "tests/player/FormulaTest.h"

#include "game/core/UtilsDate.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/save/DataManager.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Raid.h"
#include "tests/support/give/Relics.h"
#include "tests/support/give/Shop.h"
#include "tests/support/give/Skins.h"
#include "tests/support/give/Spirits.h"

// A test that wants one thing different must change it after this call, because the call writes
// over floors, levels, costumes and buffs that were set before.
void FormulaTest::ownEverything() {
  // Two artifacts of each kind that the formulas find by the table.
  setTable(E_TABLE::ARTIFACT, R"([
      {"idx":12,"type":5,"generation":1,"level_max":2}, {"idx":13,"type":1,"generation":2,"level_max":2},
      {"idx":33,"type":5,"generation":5,"level_max":9}, {"idx":39,"type":5,"generation":6,"level_max":9},
      {"idx":35,"type":1,"generation":6,"level_max":9}, {"idx":40,"type":1,"generation":7,"level_max":9},
      {"idx":36,"type":2,"generation":6,"level_max":9}, {"idx":41,"type":2,"generation":7,"level_max":9}])");
  // Replacing the table is not enough; GameData has to load its artifact data from the new rows.
  GameData::getInstance()->loadArtifactData();

  user.setFloor(normal, 2500, false);
  user.setFloorCount(normal, 5, false, false);
  user.setHighFloor(normal, 12600);
  user.setHighFloor(devil, 70);
  for (const E_PLACE place : {normal, prison}) {
    user.setPetBuffPriencess(place, 4);
    user.setHitCount(place, 2);
    user.setHongHitCount(place, 1);
  }
  user.setEquip(normal, 3, false);
  user.setEquipHigh(normal, 80);
  user.setEquipPermanent(normal, 5, false);
  user.setAttendVip(2, false);
  user.setAttendDay(3, false);
  user.setHonorLevel(1001, 4, false);
  // The levels run from 10 to 250, so no two quests share one and a formula that takes the wrong
  // quest gives another number.
  for (E_QUEST quest = 1; quest <= 25; ++quest) user.setQuestLevel(normal, quest, 10 * quest, false);
  // Level 2 is the level_max of artifacts 12 and 13 in the table above, while the other six there
  // stay below their 9.
  for (E_ARTIFACT artifact = 1; artifact <= 106; ++artifact)
    user.setArtifactLevel(normal, artifact, 2, false);
  // Must follow the loop, which would put artifact 9 back to level 2.
  user.setArtifactLevel(normal, 9, 60, false);
  for (E_RELIC relic = 1; relic <= 9; ++relic) user.setRelicLevel(normal, relic, relic, false);
  for (E_BUFF_TYPE buff = 0; buff <= 6; ++buff) user.setBuffTime(buff, 300, false);
  for (E_ENCHANT_STONE stone = 1; stone <= 4; ++stone) user.setEnchantStoneCount(2, stone, 6, false);
  for (E_PET pet = 1; pet <= 8; ++pet) {
    user.setPetLevel(normal, pet, 22 - pet, false);
    user.setPetReinforceLevel(normal, pet, 1, false);
    user.setPetEvolutionLevel(normal, pet, 1, false);
  }

  UserInfoMoney::getInstance()->setGold("1234567", true, false);
  UserInfoMoney::getInstance()->setKey("12345", true);
  UserInfoMoney::getInstance()->setGem(123, true);
  UserInfoStack& stack = *UserInfoStack::getInstance();
  stack.setReviveSpecial(1, false);
  stack.setReviveKeyBooster(1, false);
  stack.setSetItemEffectIdx25Count(7, false);
  stack.setTotalAttackChickBuffTime(1);
  SpecialMissionManager::getInstance()->setSpecialMissionClear(9);
  DataManager::setHistoryData(E_HISTORY_DATA::VIP_COUNT, 11);

  for (const E_COSTUME part : {HEAD, BODY, CAPE, HAND, FOOT, JEWEL, SETITEM}) {
    for (E_COSTUME_IDX number = 1; number <= CostumeManager::legend; ++number) own(part, number);
  }
  give::ownedSkin(1);
  for (E_TOWN building = TownManager::TOWER; building <= TownManager::SATELLITE; ++building)
    TownManager::getInstance()->setTownLevel(building, 3 * building);
  give::petEquipmentLevels(30);
  give::wornPetEquipment(100, 1.5, 0);
  give::wornPetEquipment(301, 2, 1);
  give::wornPetEquipment(602, 1.1, 2);
  give::wornPetEquipment(801, 1.3, 3);
  PrisonManager::getInstance()->setDungeonKill(2345);
  PrisonManager::getInstance()->setDungeonCount(6);
  PrisonManager::getInstance()->setDungeonTimeNow(12.5);
  // The third number is the one that the test of revival keys sets; here it stays at 0 for raid
  // and spirits alike.
  give::raidBonuses(15, 25, 0);
  give::spiritBonuses(150, 250, 0);
  for (const auto type : infinite::types) {
    InfiniteArtifactManager::getInstance()
        ->addNewInfiniteArtifact(type, {1, 0, 100, 0})
        ->setCurLv(10 * static_cast<int>(type));
  }
  // Each property gets its own number as its value. 17, 18 and 35 are left out here and get larger
  // values below.
  for (const E_ADVENTURE_PROPERTY_TYPE property : {21, 22, 23, 24, 25, 26, 27, 28, 29, 34, 37, 40, 43})
    give::relicEffect(property, property);
  // One of each group: damage, critical damage and gold per second.
  give::relicEffect(17, 680);
  give::relicEffect(18, 301);
  give::relicEffect(35, 158);
  PassInfo* pass = give::dungeonPass();
  pass->setBuyPass(true);
  // Puts the reset just ahead of the present time, so that it has not passed yet when a formula
  // asks.
  pass->setResetTime(UtilsDate::getTime() + 1);
}
