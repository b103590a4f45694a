/*
 * Fills the player's managers with test values and writes them out, in two steps. fillState makes
 * many of the numbers from a base and the entry's index, so that a value that lands in the wrong
 * place can be recognised. saveEverything then runs the savers one after the other. It writes
 * whatever the managers hold at that moment, so fillState has to come first for these values to be
 * saved.
 */
#include "tests/support/FullGame.h"

#include "game/costumes/CostumeManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/save/DataManager.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr E_PLACE devil = E_PLACE::DEVIL;
constexpr E_PLACE prison = E_PLACE::PRISON;

}  // namespace

void fillState() {
  auto& user = *UserInfo::getInstance();
  // Level 3 is 0 amid 101 to 125, so that an empty entry stands between filled ones.
  for (int i = 1; i <= 25; ++i) user.setQuestLevel(normal, i, i == 3 ? 0 : 100 + i, false);
  for (int i = 1; i <= 15; ++i) user.setQuestLevel(devil, i, 200 + i, false);
  for (int i = 2; i <= 25; ++i) user.setQuestTime(normal, i, i + 0.25, false);
  // The first is 1000002.25: nine significant digits, so a text form that keeps only six would
  // lose the fraction.
  for (int i = 2; i <= 15; ++i) user.setQuestTime(devil, i, 1000000.25 + i, false);
  user.setEquip(normal, 31, false);
  user.setEquipVisual(normal, 32, false);
  user.setEquipHigh(normal, 33);
  user.setEquipLevel(normal, 4, false);
  user.setEquipReborn(normal, 35, false);
  user.setEquipPermanent(normal, 36, false);
  for (int i = 0; i <= 3; ++i) {
    user.setEquipDevil(i, 2 + i, false);
    user.setEquipLevelDevil(i, 40 + i, false);
    user.setEquipReinforceLevelDevil(i, 50 + i, false);
  }
  for (int i = 1; i <= 8; ++i) {
    user.setPetLevel(normal, i, 10 + i, false);
    user.setPetReinforceLevel(normal, i, 20 + i, false);
    user.setPetEvolutionLevel(normal, i, 30 + i, false);
    user.setPetEvolutionReward(i, 40 + i, false);
    user.setPetSkin(i, 50 + i, false);
    // Pet 3 gets the pieces 300 to 304, with levels 300 to 304 and amounts 1300 to 1304.
    for (int piece = i * 100; piece < i * 100 + 5; ++piece) {
      user.setPetEquipLevel(piece, piece, false);
      user.setPetEquipAmount(piece, piece + 1000, false);
    }
  }
  for (int i = 9; i <= 12; ++i) {
    user.setPetLevel(devil, i, 60 + i, false);
    user.setPetGradeDevil(i, i - 7, false);
  }
  // The slot setter takes no preset, so the preset is chosen right before it. For i = 9, piece 201
  // goes into slot 1 of preset 2. The twelve pieces all differ and are among those filled above.
  for (int i = 0; i < 12; ++i) {
    user.setPetEquipPreset(i / 4, false);
    user.setPetEquipSlot((i % 8 + 1) * 100 + i / 8, i % 4, false);
  }
  // The loop ends on preset 2, so the chosen preset now differs from the last one filled.
  user.setPetEquipPreset(1, true);
  for (int i = 0; i <= 10; ++i) user.setBuffTime(i, i == 4 ? 3 : 70 + i, false);
  user.setItemFeverTime(12, false);
  user.setItemFeverCount(13, false);
  for (int i = 0; i <= 19; ++i) user.setAdsTime(i, 300 + i, false);
  // Up to 2000000011, close below the largest signed 32-bit number, 2147483647.
  for (int i = 1; i <= 11; ++i) user.setMineMineralCount(i, 2000000000 + i, false);
  for (int i = 1; i <= 7; ++i) {
    user.setMineTime(i, i + 0.6, false);
    user.setMineBuyMineral(i, 80 + i, false);
  }
  for (int i = 1; i <= 5; ++i) {
    user.setMyhomeLevel(i, i, false);
    user.setMyhomeWatchcount(i, 10 + i, false);
    user.setMyhomeAdsTime(i, 20 + i, false);
  }
  user.setEnchantStoneStorage(90, false);
  for (int i = 1; i <= 4; ++i) {
    user.setEnchantStoneCount(1, i, i < 4 ? i : 0, false);
    user.setEnchantStoneCount(2, i, 10 + i, false);
  }
  for (int i = 1; i <= 210; ++i) {
    user.setMonsterSoul(i, i, false);
    // Runs through 1, 2, 3 and 0, so every fourth level is 0.
    user.setMonsterSoulLevel(i, i % 4, false);
  }
  for (int i = 1; i <= 106; ++i) user.setArtifactLevel(normal, i, 1000 + i, false);
  for (int i = 1; i <= 9; ++i) user.setRelicLevel(normal, i, i, false);
  user.setHitCount(normal, 1);
  user.setHitCount(prison, 2);
  user.setHongHitCount(normal, 3);
  user.setHongHitCount(prison, 4);
  user.setHitCountDevilHedgehog(5);
  user.setHitCountDevilFlash(6);
  // Every third one is set, from 3 to 249.
  for (int i = 1; i <= 251; ++i) user.setArtifactDevil(i, i % 3 == 0, false);

  // These write their own keys.
  user.setFloorCount(normal, 2, false, true);
  user.setFloorCount(devil, 3, false, true);
  user.setTamringiokLevel(91, true);
  user.setAttendVip(92, true);
  user.setAttendDay(13, true);
  user.setPetSkinBuy(2, 12, true);
  user.setPetSkinBuy(8, 1, true);
  user.setArtifactReinforce(normal, 20, 3, true);
  user.setArtifactReinforce(normal, 106, 4, true);
  for (int i = 1001; i <= 1003; ++i) user.setHonorLevel(i, i - 1000, true);
  auto* missions = SpecialMissionManager::getInstance();
  missions->setSpecialMissionClear(24, true);
  missions->setSpecialMissionComplete(1, true);
  auto* stack = UserInfoStack::getInstance();
  stack->setDragonSkillCheck(1, true);
  stack->setRevivalAttackBuff(2, true);
  stack->setRevivalQuestBuff(3, true);
  stack->setRevivalKeyBuff1(4, true);
  stack->setRevivalKeyBuff2(5, true);
  stack->setEnchantRevivalAttackBuff(6, true);
  stack->setHitBuff(7, true);
  stack->setDragonBuff(8, true);
  stack->setHellBuff(9, true);
  stack->setQuest25Buff(10, true);
  stack->setReviveSpecial(11, true);
  stack->setReviveKeyBooster(12, true);

  auto* costumes = CostumeManager::getInstance();
  for (int part = 1; part <= 6; ++part) {
    // The counts run from 0 to 4; the numbers 5, 10 and so on up to 40 get none.
    for (int number = 1; number <= 40; ++number) costumes->setExist(part, number, number % 5);
    costumes->setEquip(part, part + 1);
    costumes->setOwnBefore(part, part + 3);
    costumes->setRent(part, part + 2, true);
    costumes->setRentTime(part, part + 3, true);
  }
  // It would fill the stacking counters.
  costumes->setExist(CostumeManager::JEWEL, 11, 0);
  for (int number = 1; number <= 40; ++number) costumes->setExist(7, number, number % 2);
  // 21 is odd, so the loop above has given it a count of 1.
  costumes->setEquip(7, 21);

  auto* money = UserInfoMoney::getInstance();
  // Twenty-one digits don't fit into 64 bits, so this amount survives only where it stays text or
  // a wider number.
  money->setGold("123456789012345678901", true, false);
  money->setKey("41", true);
  money->setDevilGold("42", true, false);
  money->setDevilKey("43", true);
  money->setGem(44, true);
  money->setPoint(45, true);
  money->setCube(46, true);
  money->setCostumeCoupon(47);
  money->setMonsterSoulPiece(48);
}

void saveEverything() {
  auto* data = DataManager::getInstance();
  data->saveAllData();
  for (const E_PLACE place : {normal, devil}) data->saveQuestTime(place);
  data->savePetEquipSlot();
  // The same eight pets that get pieces in fillState; 9 to 12 have none there.
  for (E_PET pet = 1; pet <= 8; ++pet) {
    data->savePetEquipLevel(pet);
    data->savePetEquipAmount(pet);
  }
  data->saveMine();
  data->saveMyhomeLevel();
  data->saveMyhomeWatchcount();
  data->saveCostume();
  data->saveCostumeRentList();
  data->saveCostumeRentTime();
}
