/*
 * Checks gold income against exact decimal strings, because the amounts outgrow 64-bit integers.
 * The shorthands earn and rate ask about the normal world. Within a test, costumes, buffs, quests
 * and floors pile up, so later expectations build on what earlier lines left in place.
 */
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "tests/player/FormulaTest.h"

namespace {

using enum E_EARNGOLD;

// Every expected number was worked out apart from the game's code.
class UserInfoIncomeTest : public FormulaTest {
 protected:
  std::string earn(E_EARNGOLD kind) { return user.getEarnGoldFinal(normal, kind, true); }
  std::string rate() { return user.getQuestGoldRate(normal); }
};

TEST_F(UserInfoIncomeTest, QuestRate) {
  EXPECT_EQ(rate(), "100");
  EXPECT_EQ(user.getQuestGoldRate(prison), "100");

  own(HAND, 16);
  // The key amount has 12 digits and the rate rises by 240, which is 20 for each digit.
  UserInfoMoney::getInstance()->setKey("123456789012", false);
  EXPECT_EQ(rate(), "340");
  disown(HAND, 16);

  own(CAPE, 34);
  // Cape 34 pays up to and including floor 5000. Jewel 13 below lifts that limit, so floor 5001
  // gives 400 again.
  user.setFloor(normal, 5000, false);
  EXPECT_EQ(rate(), "400");
  user.setFloor(normal, 5001, false);
  EXPECT_EQ(rate(), "100");
  own(JEWEL, 13);
  EXPECT_EQ(rate(), "400");

  user.setBuffTime(1, 1, false);
  EXPECT_EQ(rate(), "1200");
  // Jewel 4 turns the buff's factor from 3 into 10, so 400 becomes 4000 instead of 1200.
  own(JEWEL, 4);
  EXPECT_EQ(rate(), "4000");

  user.setBuffTime(8, 1, false);
  EXPECT_EQ(user.getQuestGoldRate(devil), "300");
}

TEST_F(UserInfoIncomeTest, OwningEverything) {
  ownEverything();
  EXPECT_EQ(rate(), "462455193680");
  EXPECT_EQ(user.getQuestEarnGold(normal, 2, 20), "7929292141008936");
  EXPECT_EQ(user.getQuestEarnGold(normal, 25, 250), "19191706292511830099999999969197350369903488532936");
  EXPECT_EQ(earn(SECOND), "901944522606007571877550725524761929289274241059");
  EXPECT_EQ(user.getMonsterBonusRate(normal, false), "333953");
  EXPECT_EQ(user.getMonsterBonusRate(normal, true), "50974528");
}

TEST_F(UserInfoIncomeTest, GoldPerSecond) {
  EXPECT_EQ(earn(SECOND), "10");
  user.setQuestLevel(normal, 2, 1, false);  // 288 in 2 seconds
  EXPECT_EQ(earn(SECOND), "154");
  // With the share cut to 3.3 percent, 2400000 gives 79200 a second instead of 80000; the earlier
  // 154 make it 79354.
  user.setQuestLevel(normal, 5, 1, false);  // 2400000 in 30 seconds, of which 3.3 percent count
  EXPECT_EQ(earn(SECOND), "79354");

  // Other bonuses count from the next question that is forced on.
  own(FOOT, 3);
  EXPECT_EQ(earn(SECOND), "79354");
  // Passing true recalculates the kept value: 79354 * 1.25 = 99192.5, cut to 99192.
  EXPECT_EQ(user.getSecondEarnGoldNormal(true), "99192");
  EXPECT_EQ(earn(SECOND), "99192");
}

TEST_F(UserInfoIncomeTest, DevilQuests) {
  EXPECT_EQ(user.getEarnGoldFinal(devil, SECOND, true), "60");
  user.setQuestLevel(devil, 2, 1, false);
  // The helmet takes 30 percent off the time: 300 gold times 247 in 2.1 seconds.
  user.setEquipDevil(1, 3, false);
  user.setEquipLevelDevil(1, 250, false);
  EXPECT_EQ(user.getQuestEarnGold(devil, 2, 1), "74100");
  EXPECT_EQ(user.getQuestSecondEarnGoldNomal(devil, 2, 1), "35286");
  EXPECT_EQ(user.getEarnGoldFinal(devil, SECOND, true), "47646");
}

TEST_F(UserInfoIncomeTest, KillsAndProducts) {
  for (const auto& [floor, first, second] :
       {std::tuple(2999, "163000", "1630000"), std::tuple(3000, "1304000", "13040000"),
        std::tuple(30000, "1304000", "13040000")}) {
    user.setHighFloor(normal, floor);
    EXPECT_EQ(earn(KILL), "30");
    EXPECT_EQ(earn(BAG), first) << floor;
    EXPECT_EQ(earn(CHEST), second) << floor;
    EXPECT_EQ(earn(AD), "41500");
  }
  EXPECT_EQ(user.getEarnGoldFinal(devil, KILL, true), "0");
  EXPECT_EQ(user.getEarnGoldFinal(prison, SECOND, true), "0");

  user.setQuestLevel(normal, 5, 1, false);
  EXPECT_EQ(earn(KILL), "7921");
  own(HAND, 7);
  EXPECT_EQ(earn(KILL), "31684");
  // Hand 7 multiplies by 4 with the first weapon, 7921 to 31684, but by 3 once weapon 2 is
  // equipped.
  user.setEquip(normal, 2, false);
  EXPECT_EQ(earn(KILL), "23763");
}

TEST_F(UserInfoIncomeTest, EveryFifthKillPaysThrice) {
  own(HAND, 3);
  int thrice = 0;
  // Passing false lets the triple payment of 90 happen, and 150 to 250 such answers pass. With
  // true the answer is the plain 30.
  for (int i = 0; i < 1000; ++i) thrice += user.getEarnGoldFinal(normal, KILL, false) == "90";
  EXPECT_NEAR(thrice, 200, 50);
  EXPECT_EQ(earn(KILL), "30");
}

}  // namespace
