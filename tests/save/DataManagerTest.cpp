/*
 * Checks how DataManager writes the player's state to the store and reads it back. The usual path
 * is to fill the state, save it, destroy the singletons and load again, and then to compare
 * getters or whole snapshots of the store. Further tests write texts straight into the store to
 * load short, damaged, huge or outdated values. The exact texts matter, because a game has to go
 * on reading what it stored before. The last tests concern the device's clock, which may have been
 * set back since the last start.
 */
#include "game/save/DataManager.h"

#include <algorithm>
#include <iterator>
#include <map>

#include "engine/store/Store.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/UtilsDate.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/DamagePerSecond.h"
#include "game/player/formulas/GameData.h"
#include "game/save/Saved.h"
#include "tests/support/FullGame.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr E_PLACE devil = E_PLACE::DEVIL;
constexpr E_PLACE prison = E_PLACE::PRISON;

// Asks for the instance each time, because restart() destroys it.
UserInfo& user() {
  return *UserInfo::getInstance();
}

// Loads from the store alone, as the objects are gone. Pointers and references taken before it are
// invalid afterwards and have to be fetched again.
void restart() {
  SingletonRegistry::destroyAll();
  DataManager::getInstance()->loadAllData();
}

// Reads through Saved, so the comparisons and their messages show the deciphered values.
std::map<std::string, std::string> stored() {
  std::map<std::string, std::string> texts;
  for (const std::string& key : Store::keys()) texts[key] = Saved::text(key);
  return texts;
}

class DataManagerTest : public GameTest {};

TEST_F(DataManagerTest, FormsOfTheSavedValues) {
  fillState();
  saveEverything();
  // Some lists end with a comma and others don't, and both forms have to stay. The numbers of d_h
  // keep six significant digits, which is why neighbouring values read the same.
  const std::pair<const char*, const char*> cases[] = {
      {"d_g", "201,202,203,204,205,206,207,208,209,210,211,212,213,214,215,"},
      {"d_h",
       "1e+06,1e+06,1e+06,1.00001e+06,1.00001e+06,1.00001e+06,1.00001e+06,1.00001e+06,1.00001e+06,"
       "1.00001e+06,1.00001e+06,1.00001e+06,1.00001e+06,1.00002e+06"},
      {"k_gh", "31"},
      {"d_i", "2,3,4,5,"},
      {"d_q", "2,3,4,5,"},
      {"k_pes", "100,200,300,400,500,600,700,800,101,201,301,401,"},
      {"k_pel_h", "200,201,202,203,204,"},
      {"d_l", "77,78,79,80,"},
      {"d_o", "305,306,307,"},
      {"k_tabg_i", "319"},
      {"k_ifv", "12"},
      {"k_mt", "2,3,4,5,6,7,8"},
      {"k_mbm", "81,82,83,84,85,86,87"},
      {"k_mhc", "11,12,13,14,15,"},
      {"k_amm", "24"},
      {"k_rst", "2,3,4,5,6,7,"},
      {"k_aae", "21"},
      {"k_rti", "4,5,6,7,8,9,"},
  };
  for (const auto& [key, text] : cases) EXPECT_EQ(Saved::text(key), text) << key;
  // Quest 3 isn't run, so its time begins anew.
  EXPECT_TRUE(Saved::text("k_kl").starts_with(
      "2.25," + std::to_string(static_cast<int>(GameData::getInstance()->GetQuestSpendTime(normal, 3))) +
      ",4.25,"));
  // The first costume of all parts, then the second.
  EXPECT_TRUE(Saved::text("k_opq").starts_with("1,1,1,1,1,1,2,2,"));
  EXPECT_TRUE(Saved::text("d_m").starts_with("0,0,1,0,0,1,"));
}

TEST_F(DataManagerTest, ARestartLosesNothing) {
  fillState();
  saveEverything();
  // Taken before the restart, as the reference for the comparison at the end.
  const auto before = stored();
  restart();

  // What its setter writes alone.
  const auto& user = *UserInfo::getInstance();
  EXPECT_EQ(user.getFloorCount(normal), 2);
  EXPECT_EQ(user.getFloorCount(devil), 3);
  EXPECT_EQ(user.getTamringiokLevel(), 91);
  EXPECT_EQ(user.getAttendVip(), 92);
  EXPECT_EQ(UserInfo::getInstance()->getAttendDay(), 13);
  EXPECT_TRUE(user.isPetSkinBuy(2, 12));
  EXPECT_TRUE(user.isPetSkinBuy(8, 1));
  EXPECT_EQ(user.getPetEquipPreset(), 1);
  EXPECT_EQ(user.getArtifactReinforce(normal, 20), 3);
  EXPECT_EQ(user.getArtifactReinforce(normal, 106), 4);
  for (int i = 1; i <= 3; ++i) EXPECT_EQ(user.getHonorLevel(1000 + i), i);
  EXPECT_EQ(SpecialMissionManager::getInstance()->getSpecialMissionClear(), 24);
  EXPECT_EQ(SpecialMissionManager::getInstance()->getSpecialMissionComplete(), 1);
  auto& stack = *UserInfoStack::getInstance();
  // Twelve different numbers, so two values that are loaded into each other's place are noticed.
  EXPECT_THAT((std::vector{stack.getDragonSkillCheck(), stack.getRevivalAttackBuff(),
                           stack.getRevivalQuestBuff(), stack.getRevivalKeyBuff1(),
                           stack.getRevivalKeyBuff2(), stack.getEnchantRevivalAttackBuff(),
                           stack.getHitBuff(), stack.getDragonBuff(), stack.getHellBuff(),
                           stack.getQuest25Buff(), stack.getReviveSpecial(), stack.getReviveKeyBooster()}),
              testing::ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12));
  const auto& money = *UserInfoMoney::getInstance();
  // Larger than 64 bits can hold, so the gold must not pass through an integer on its way.
  EXPECT_EQ(money.getGold(), "123456789012345679001");
  EXPECT_EQ(money.getKey(), "41");
  EXPECT_EQ(money.getDevilGold(), "142");
  EXPECT_EQ(money.getDevilKey(), "43");
  EXPECT_THAT((std::vector{money.getGem(), money.getPoint(), money.getCube(), money.getCostumeCoupon(),
                           money.getMonsterSoulPiece()}),
              testing::ElementsAre(44, 45, 46, 47, 48));

  // All else comes back to the store as it was.
  for (const std::string& key : Store::keys()) Store::remove(key);
  saveEverything();
  const auto after = stored();
  EXPECT_GT(after.size(), 90u);
  // A key that wasn't there before makes at() throw, so the test fails for additional keys as
  // well.
  for (const auto& [key, text] : after) EXPECT_EQ(text, before.at(key)) << key;
}

// So the tests of restarts and cloud saves notice when one of them gets lost.
TEST_F(DataManagerTest, TheFullGameHasEverySavedValueOfThePlayer) {
  // Saves a new game first, as the values to differ from.
  saveEverything();
  auto fresh = stored();
  fillState();
  saveEverything();
  // The objects name their own keys, so a key added there is checked here without a change to this
  // test.
  std::vector<std::string> keys = user().savedKeys();
  std::ranges::copy(UserInfoStack::getInstance()->savedKeys(), std::back_inserter(keys));
  // Fails when fillState leaves a value as a new game has it, since losing such a value couldn't
  // be noticed. A key that a new game doesn't store compares as an empty text.
  for (const std::string& key : keys)
    EXPECT_NE(Saved::text(key), fresh[key]) << key << " isn't in FullGame.cpp";
}

TEST_F(DataManagerTest, LoadingTwiceChangesNothing) {
  fillState();
  saveEverything();
  restart();
  const auto before = stored();
  // This time the objects still hold the first load, so loading has to replace lists and counters
  // and not add to them.
  DataManager::getInstance()->loadAllData();
  saveEverything();
  EXPECT_EQ(stored(), before);
}

TEST_F(DataManagerTest, ARevivalDoesNotBringItsGoldBack) {
  auto* money = UserInfoMoney::getInstance();
  // Large amounts that must be gone after the revivals, in the store as well as in memory.
  money->setGold("123456", true, false);
  money->setDevilGold("123456", true, false);
  user().setFloorCount(normal, 4, false, true);
  user().resetNormal(0);
  user().resetDevil();
  DataManager::getInstance()->saveAllData();
  restart();
  // Both places begin again with 100, unlike a new game, whose devil gold is 0.
  EXPECT_EQ(UserInfoMoney::getInstance()->getGold(), "100");
  EXPECT_EQ(UserInfoMoney::getInstance()->getDevilGold(), "100");
  EXPECT_EQ(user().getFloorCount(normal), 1);
}

TEST_F(DataManagerTest, AnEmptyStoreIsANewGame) {
  restart();
  EXPECT_EQ(user().getEquipDevil(0), 1);
  EXPECT_EQ(user().getQuestLevel(devil, 1), 1);
  EXPECT_EQ(user().getQuestTime(normal, 9), GameData::getInstance()->GetQuestSpendTime(normal, 9));
  EXPECT_EQ(CostumeManager::getInstance()->getEquip(1), 1);
  EXPECT_EQ(UserInfoMoney::getInstance()->getGold(), "100");
  EXPECT_EQ(UserInfoMoney::getInstance()->getDevilGold(), "0");
  // The fallback is true, so the false must have been stored by the load itself.
  EXPECT_FALSE(Store::boolean("k_ne_q", true));
  // Loading alone doesn't write the start values of this list.
  EXPECT_FALSE(Store::has("k_rs"));
}

TEST_F(DataManagerTest, ShortAndDamagedLists) {
  // The first six entries belong to pets 1 to 6, and pet 7, which has none, gets level 0.
  Saved::set("k_rs", "1,2,3,4,5,6,");
  // Three of four grades: pet 11 gets the third, 5, and pet 12 falls back to 1.
  Saved::set("d_q", "3,4,5,");
  // The last entry counts even without a comma after it, so 1003 gets level 7.
  Saved::set("k_hn", "5,3,7");
  // The third time is loaded as 12, while the missing fourth starts with its full duration.
  Saved::set("k_mt", "30,0,12");
  Saved::set("k_mm", "1,2,3,4,5,6,7,8,9,10,11,12,13");
  // Pairs of an artifact and its level. Damaged ones in between must not stop the reading: 12_3
  // and 44_6 are found, and the 7 without a level adds nothing.
  Saved::set("k_fr", "12x_3,12_3,7,_5,44_6,-3_1,");
  // The 0 for part 1 becomes costume 1, as a part always wears something; part 2 keeps its 4.
  Saved::set("k_rst", "0,4,");
  Saved::set("k_gh", 12);
  Saved::set("d_e", "many");
  // Written past Saved, so this text isn't a cipher at all.
  Store::setText("k_ij", "damaged");
  restart();
  EXPECT_EQ(user().getPetLevel(normal, 6), 6);
  EXPECT_EQ(user().getPetLevel(normal, 7), 0);
  EXPECT_EQ(user().getPetGradeDevil(11), 5);
  EXPECT_EQ(user().getPetGradeDevil(12), 1);
  EXPECT_EQ(user().getHonorLevel(1003), 7);
  EXPECT_EQ(user().getMineTime(3), 12);
  EXPECT_EQ(user().getMineTime(4), GameData::getInstance()->GetMineSpendTime(4));
  EXPECT_EQ(user().getMineMineralCount(11), 11);
  EXPECT_EQ(user().getArtifactReinforce(normal, 12), 3);
  EXPECT_EQ(user().getArtifactReinforce(normal, 44), 6);
  EXPECT_FALSE(user().isArtifactReinforce(normal, 7));
  EXPECT_EQ(CostumeManager::getInstance()->getEquip(1), 1);
  EXPECT_EQ(CostumeManager::getInstance()->getEquip(2), 4);
  // Without a shown weapon of its own, the weapon is shown.
  EXPECT_EQ(user().getEquipVisual(normal), 12);
  EXPECT_EQ(user().getEquipHigh(normal), 12);
  EXPECT_EQ(UserInfoMoney::getInstance()->getDevilGold(), "0");
  EXPECT_EQ(user().getQuestLevel(normal, 2), 0);
}

TEST_F(DataManagerTest, HugeNumbersKeepNoFormulaBusy) {
  fillState();
  for (const E_PLACE place : {normal, devil}) user().setFloor(place, 9, true);
  saveEverything();
  // The largest 32-bit int, 251 times in a row. It makes lists too long and levels too high at
  // once, so a formula that loops up to a level or adds to it would hang or overflow.
  std::string huge = "2147483647";
  for (int i = 0; i < 250; ++i) huge += ",2147483647";
  for (const std::string& key : Store::keys()) Saved::set(key, huge);
  restart();
  // The costumes' effects too.
  for (int part = 1; part <= 7; ++part) {
    for (int number = 1; number <= 40; ++number) CostumeManager::getInstance()->setExist(part, number, 1);
  }
  for (const E_PLACE place : {normal, devil, prison}) {
    // More than one digit is enough here: what matters is that the formulas return, and with a
    // number that hasn't collapsed to 0.
    EXPECT_GT(user().getAttackDamage(place, 0, true, false).size(), 1u);
    EXPECT_FALSE(damagePerSecond(place).empty());
    EXPECT_FALSE(user().getEarnGoldFinal(place, E_EARNGOLD::KILL, false).empty());
    EXPECT_GT(user().getMinePickaxEffect(place, 0), 0);
  }
  auto* data = GameData::getInstance();
  EXPECT_GT(data->GetMonsterHp(normal, 0).size(), 1u);
  EXPECT_GT(data->GetMonsterHpDevil().size(), 1u);
  EXPECT_GT(data->GetMonsterHpPrison(user().getFloor(normal)).size(), 1u);
  for (const E_PLACE place : {normal, devil})
    EXPECT_GT(data->GetPrestigeKey(place, user().getFloor(place)).size(), 1u);
  EXPECT_GT(data->GetTamringiokUpgradeKey(user().getTamringiokLevel()).size(), 1u);
}

TEST_F(DataManagerTest, SocketsAndPickaxeOfEarlierVersions) {
  // The old form of the sockets is converted while loading: the first stone goes from 0 to 4, the
  // third from 100 to 103, and the storage from 200 to 205.
  Saved::set("k_rsc", "1,4,0,-1,6,7,");
  Saved::set("k_wds", "0,0,100,0,");
  Saved::set("k_wdm", 200);
  // The old pickaxe value lives on as the level of artifact 34.
  Saved::set("k_mp", 17);
  restart();
  EXPECT_EQ(user().getEnchantStoneCount(2, 1), 4);
  EXPECT_EQ(user().getEnchantStoneCount(2, 3), 103);
  EXPECT_EQ(user().getEnchantStoneStorage(), 205);
  EXPECT_EQ(user().getArtifactLevel(normal, 34), 17);
  // The old keys have to go, because a second start would otherwise convert them again and add the
  // stones once more.
  EXPECT_FALSE(Store::has("k_rsc"));
  EXPECT_FALSE(Store::has("k_mp"));
  EXPECT_EQ(Saved::text("k_wds"), "4,0,103,0,");
  restart();
  // Stays at 205 after another start, so the conversion happened only once.
  EXPECT_EQ(user().getEnchantStoneStorage(), 205);
}

TEST_F(DataManagerTest, TheEmptyRestOfACostumesSocketsCounts) {
  // The first two texts differ only in the comma at the end, which makes the difference between 4
  // and 3 places.
  const std::pair<const char*, int> cases[] = {{"0,7,-1,0,", 4}, {"0,7,-1,0", 3}, {"0,7,-1,", 2}};
  for (const auto& [sockets, storage] : cases) {
    // The storage grows from case to case, so each one is measured from where the last one ended.
    const int before = user().getEnchantStoneStorage();
    Saved::set("k_rsc", sockets);
    restart();
    EXPECT_EQ(user().getEnchantStoneStorage() - before, storage) << sockets;
  }
}

TEST_F(DataManagerTest, StonesThatOnceTookBoughtPlacesGiveThemBack) {
  // The counts add up to 3335, and the storage of 16 is too small for them, so loading raises it
  // to 3351.
  Saved::set("k_wds", "0,3000,335,0,");
  Saved::set("k_wdm", 16);
  // The second start loads what the first one saved and must not add the 3335 again.
  for (int start = 0; start < 2; ++start) {
    restart();
    EXPECT_EQ(user().getEnchantStoneStorage(), 3335 + 16);
    DataManager::getInstance()->saveAllData();
  }
}

TEST_F(DataManagerTest, TheFeverOfAnItemLoadsWholeSeconds) {
  user().setItemFeverTime(12.5f, true);
  // The half second is still in the stored text; it is the loading that drops it, so 12.5 becomes
  // 12.
  EXPECT_EQ(Saved::text("k_ifv"), "12.5");
  restart();
  EXPECT_EQ(user().getItemFeverTime(), 12);
}

TEST_F(DataManagerTest, PlacesWithoutValuesWriteNothing) {
  auto* data = DataManager::getInstance();
  // Comparing the number of keys shows a newly created one, though not a changed value.
  const size_t keys = Store::keys().size();
  data->saveQuest(prison);
  data->saveQuestTime(prison);
  data->saveEquip(prison);
  // Neither 9 nor 0 has a list of its own, so nothing may be written under a key made from it.
  data->savePetEquipLevel(9);
  data->savePetEquipAmount(0);
  EXPECT_EQ(Store::keys().size(), keys);
}

TEST_F(DataManagerTest, TheLatestTimeOfTheDevice) {
  const auto latest = [] { return DataManager::getHistoryData(E_HISTORY_DATA::DEVICE_TIME); };
  setTime(1700000000);
  restart();
  EXPECT_EQ(latest(), "1700000000");
  // The clock goes back, but the stored time only moves forward and stays at the later one.
  setTime(1600000000);
  restart();
  EXPECT_EQ(latest(), "1700000000");
}

TEST_F(DataManagerTest, AClockThatWasAheadSilencesNothing) {
  // Times are in seconds. The clock is taken to have been a year ahead when the values below were
  // stored.
  constexpr int64_t now = 1700000000, day = 24 * 60 * 60, ahead = now + 365 * day;
  UserInfoConfig::getInstance()->setSaveTime(ahead);
  user().setBuffRevival(ahead + day);
  const char* silenced[] = {"today_notice", "PET_EQUIP_MAX_WARNING"};
  for (const char* until : silenced) Store::setText(until, std::to_string(ahead + day));
  // The clock has to be right before the restart, because the load compares the stored times with
  // it.
  setTime(now);
  restart();
  setTime(now + 8 * day);
  // Eight days since the last save means that the load pulled the save time back to now; left
  // alone, it would still lie 357 days ahead.
  EXPECT_EQ(UserInfoConfig::getInstance()->getSaveTimeDiff(), 8);
  EXPECT_LT(user().getBuffRevival(), UtilsDate::getTime());
  // After eight days the warnings may appear again instead of staying silent for more than a year.
  for (const char* until : silenced) EXPECT_LT(std::stoll(Store::text(until)), UtilsDate::getTime()) << until;
}

}  // namespace
