/*
 * Checks the player's values for monster souls, cubes, stones, buffs, cooldowns and the mine. The
 * tests look for the limits: where a count stops, which numbers are refused, and what happens to a
 * surplus. Several bonuses need costumes, which ownSet gives in all parts of one number, and these
 * stay owned until the test ends.
 */
#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Pets.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class UserInfoSideModesTest : public GameTest {
 protected:
  void ownSet(E_COSTUME_IDX number) const {
    for (int part = CostumeManager::HEAD; part <= CostumeManager::SETITEM; ++part)
      CostumeManager::getInstance()->setExist(part, number, 1);
  }

  UserInfo& user = *UserInfo::getInstance();
};

TEST_F(UserInfoSideModesTest, SurplusSoulsBecomePieces) {
  struct Case {
    int monster, held, add, souls, pieces;
  };
  // Souls stop at 300 and the surplus becomes pieces: 280 + 50 gives 300 and 30. With 310 held,
  // the 10 already above the limit bring nothing, so 50 more give 50 pieces, not 60. Numbers 0 and
  // 211 hold no souls, yet 350 still gives 50 pieces.
  for (const Case& each : {Case{5, 280, 15, 295, 0}, Case{5, 280, 20, 300, 0}, Case{5, 280, 50, 300, 30},
                           Case{5, 310, 50, 300, 50}, Case{211, 0, 350, 0, 50}, Case{0, 0, 350, 0, 50}}) {
    SCOPED_TRACE(testing::Message() << each.monster << ": " << each.held << " + " << each.add);
    auto* money = UserInfoMoney::getInstance();
    // The piece setter adds, so the current count is taken away to start from 0.
    money->setMonsterSoulPiece(-money->getMonsterSoulPiece());
    user.setMonsterSoul(each.monster, each.held, false);
    user.addMonsterSoul(each.monster, each.add, false);
    EXPECT_EQ(user.getMonsterSoul(each.monster), each.souls);
    EXPECT_EQ(money->getMonsterSoulPiece(), each.pieces);
  }
}

TEST_F(UserInfoSideModesTest, SoulLevels) {
  user.setMonsterSoulLevel(210, 2, false);
  user.setMonsterSoulLevel(1, 1, false);
  // Level 3 is the highest, so two of the three raises change nothing. The counters below look for
  // an exact level, not for a level reached.
  for (int i = 0; i < 3; ++i) user.addMonsterSoulLevel(210);
  EXPECT_EQ(user.getMonsterSoulLevel(210), 3);
  EXPECT_EQ(user.getMonsterSoulLevel1Count(), 1);
  EXPECT_EQ(user.getMonsterSoulLevel2Count(), 0);
  EXPECT_EQ(user.getMonsterSoulLevel3Count(), 1);
}

TEST_F(UserInfoSideModesTest, CubesOfARevival) {
  for (const E_ARTIFACT artifact : {7, 90, 106}) user.setArtifactReinforce(normal, artifact, 1, false);
  user.setHighFloor(normal, 3000);
  user.setFloor(normal, 2500, true);
  // A new player has artifact 34 at level 1, so this makes 99999 levels in total and pays nothing.
  // Artifact 8 then brings the total to 199998.
  user.setArtifactLevel(normal, 1, 99998, false);
  EXPECT_EQ(user.getCubeTotalGain(), 0);
  user.setArtifactLevel(normal, 8, 99999, false);
  EXPECT_EQ(user.getCubeTotalGain(), 9);
  user.setFloor(normal, 2000, true);
  EXPECT_EQ(user.getCubeTotalGain(), 0);
  // Set 8 lowers the floor that is needed: 2000 of 3000 pays with it but not without it.
  ownSet(8);
  EXPECT_EQ(user.getCubeTotalGain(), 8);

  // The floor that the player is told is the first that pays, also where the share is no whole number.
  user.setHighFloor(normal, 3001);
  // 65 percent of 3001 is 1950.65, so 1951 is the first floor to reach it; cutting to 1950 would
  // name a floor that falls short.
  user.setFloor(normal, user.getCubeFloor(), true);
  EXPECT_EQ(user.getCubeFloor(), 1951);
  EXPECT_GT(user.getCubeTotalGain(), 0);
}

TEST_F(UserInfoSideModesTest, Days) {
  EXPECT_EQ(user.getCubeDay(), 3);
  EXPECT_EQ(user.getFeverDay(), 3);
  // A cube day of 7 is refused and 3 stays, while the fever day accepts 7.
  user.setCubeDay(7);
  user.setFeverDay(7);
  EXPECT_EQ(user.getCubeDay(), 3);
  EXPECT_EQ(user.getFeverDay(), 7);
  user.setCubeDay(0);
  EXPECT_EQ(user.getCubeDay(), 0);
}

TEST_F(UserInfoSideModesTest, Stones) {
  for (E_ENCHANT_STONE stone = 1; stone <= 4; ++stone) {
    user.setEnchantStoneCount(1, stone, 10 * stone, false);
    user.setEnchantStoneCount(2, stone, stone, false);
    // Kind 0 is read as the sum of kinds 1 and 2, so this write is ignored: stone 3 gives 30 + 3 =
    // 33.
    user.setEnchantStoneCount(0, stone, 1000, false);
  }
  EXPECT_EQ(user.getEnchantStoneCount(0, 3), 33);
  EXPECT_EQ(user.getEnchantStoneCount(1, 3), 30);
  EXPECT_EQ(user.getEnchantStoneCount(2, 3), 3);
  EXPECT_EQ(user.getEnchantStoneCount(3, 3), 0);
  EXPECT_EQ(user.getEnchantStoneCount(0, 4), 4);
  EXPECT_EQ(user.getEnchantStoneCount(1, 4), 0);
  // Stones 1 to 3 give 11 * (1 + 2 + 3) = 66. Stone 4 counts in part: at first it adds nothing,
  // and after the call with 17 it adds 2.
  EXPECT_EQ(user.getEnchantStoneAllCount(), 66);
  user.setEnchantStoneCount(2, 4, 17, false);
  EXPECT_EQ(user.getEnchantStoneAllCount(), 68);
}

TEST_F(UserInfoSideModesTest, BuffTimes) {
  // Times add up between 0 and a top: -2 leaves 0, so 10 more give 10. Buff 4 has a top of 5,
  // which 4 + 3 would pass.
  user.setBuffTime(0, -2, false);
  user.setBuffTime(0, 10, true);
  EXPECT_EQ(user.getBuffTime(0), 10);
  user.setBuffTime(0, 2147483647, false);
  EXPECT_EQ(user.getBuffTime(0), 2147483647);
  user.setBuffTime(4, 4, false);
  user.setBuffTime(4, 3, false);
  EXPECT_EQ(user.getBuffTime(4), 5);
  EXPECT_EQ(Saved::integer("k_lm"), 10);

  user.setBuffVisible(4, false);
  user.setBuffVisible(5, false);
  EXPECT_FALSE(user.getBuffVisible(4));
  EXPECT_TRUE(user.getBuffVisible(5));
}

TEST_F(UserInfoSideModesTest, CooldownsCountDown) {
  // With nothing running, the countdown must not write to the store.
  user.setTimeAdsAllMinus();
  user.setTimeMyhomeAdsAllMinus();
  EXPECT_FALSE(Store::has("k_no"));
  EXPECT_FALSE(Store::has("k_amb"));

  user.setAdsTime(1, 30, false);
  user.setAdsTime(0, 30, false);
  user.setAdsTime(0, -100, false);
  user.setMyhomeAdsTime(1, 2, false);
  // The countdown takes one from running times, leaves 0 alone, and saves the result even though
  // the times were set without saving.
  user.setTimeAdsAllMinus();
  user.setTimeMyhomeAdsAllMinus();
  EXPECT_EQ(user.getAdsTime(0), 0);
  EXPECT_EQ(user.getAdsTime(1), 29);
  EXPECT_EQ(user.getMyhomeAdsTime(1), 1);
  EXPECT_EQ(Saved::integer("k_no"), 29);
  EXPECT_EQ(Saved::integer("k_amb"), 1);
}

TEST_F(UserInfoSideModesTest, Minerals) {
  user.setMineMineralCount(11, 2147483647, false);
  EXPECT_EQ(user.getMineMineralCount(11), 2100000000);
  user.setMineTime(9, 12.5, false);
  user.setMineBuyMineral(9, 4, false);
  EXPECT_EQ(user.getMineTime(7), 12.5);
  EXPECT_EQ(user.getMineBuyMineral(7), 4);
}

TEST_F(UserInfoSideModesTest, PowerOfThePickaxe) {
  const auto power = [this] { return user.getMinePickaxEffect(normal, 11); };
  EXPECT_EQ(user.getMinePickaxEffect(normal, 0), 100);
  user.setArtifactLevel(normal, 34, 11, false);
  EXPECT_EQ(user.getMinePickaxEffect(normal, 0), 111);
  user.setRelicLevel(normal, 7, 5, false);  // 10 %
  // The result is cut to a whole number after each bonus: 111 * 1.1 gives 122, 122 * 1.3 gives
  // 158, 158 * 1.1 gives 173. Cutting once at the end would give 174.
  EXPECT_EQ(power(), 122);
  ownSet(7);  // 30 %
  EXPECT_EQ(power(), 158);
  ownSet(11);  // 10 %
  EXPECT_EQ(power(), 173);
  ownSet(38);  // the levels of the pets
  user.setPetLevel(normal, 8, 3, false);
  // The level of pet 9 adds nothing: 173 + 3 = 176.
  user.setPetLevel(normal, 9, 50, false);
  EXPECT_EQ(power(), 176);
  UserInfoConfig::getInstance()->setNewbieStep(3);  // 10 %
  EXPECT_EQ(power(), 193);
  UserInfoConfig::getInstance()->setNewbieStep(2);  // 20 %
  EXPECT_EQ(power(), 211);
  // Nothing of the mole counts before it is owned.
  user.setPetEvolutionLevel(normal, 7, 2, false);
  user.setPetReinforceLevel(normal, 7, 3, false);
  EXPECT_EQ(power(), 211);
  // (173 + 13) * 1.2 = 223, and the mole's 10 + 10 + 30 %.
  user.setPetLevel(normal, 7, 10, false);
  EXPECT_EQ(power(), 334);
  give::wornPetEquipment(700, 1.5);
  EXPECT_EQ(power(), 501);
}

}  // namespace
