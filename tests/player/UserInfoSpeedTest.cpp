/*
 * Checks how long an attack and a move take, and how far prices fall. The times are in seconds, so
 * a smaller number is faster. Bonuses multiply what is left, and the tests show in which places
 * and modes they count.
 */
#include "game/player/UserInfoConfig.h"
#include "game/prison/PrisonManager.h"
#include "game/social/friends/FriendManager.h"
#include "tests/player/FormulaTest.h"

namespace {

class UserInfoSpeedTest : public FormulaTest {};

TEST_F(UserInfoSpeedTest, AttackInterval) {
  EXPECT_DOUBLE_EQ(user.getAttackSpeed(normal), 0.5);
  user.setArtifactLevel(normal, 7, 10, false);
  user.setRelicLevel(normal, 1, 20, false);
  EXPECT_DOUBLE_EQ(user.getAttackSpeed(prison), 0.05);

  addFile("Data/info_d2_artifact.txt",
          R"([{"_idx":1,"_type":3,"_effect":10},{"_idx":2,"_type":3,"_effect":20}])");
  // Artifact 2 alone is owned, so its 20 percent counts and the 10 of artifact 1 does not: 0.5 *
  // 0.8 = 0.4. The faster attack from the normal artifact and relic does not carry over.
  user.setArtifactDevil(2, true, false);
  EXPECT_DOUBLE_EQ(user.getAttackSpeed(devil), 0.4);
  user.setBuffTime(10, 1, false);
  user.setPetBuffGatekeeper(devil, 3);
  EXPECT_DOUBLE_EQ(user.getAttackSpeed(devil), 0.16);
}

TEST_F(UserInfoSpeedTest, Movement) {
  const auto expect = [&](double outside, double inPrison, double offline) {
    EXPECT_FLOAT_EQ(user.getUserSpeed(normal, false), outside);
    EXPECT_FLOAT_EQ(user.getUserSpeed(prison, false), inPrison);
    EXPECT_FLOAT_EQ(user.getUserSpeed(normal, true), offline);
  };
  expect(0.125, 0.125, 0.125);
  user.setBuffTime(2, 1, false);
  expect(0.0625, 0.0625, 0.125);
  // This buff halves the time outside but not in prison or offline. The fever below divides by 4
  // within the same bounds.
  user.setPetBuffPriencess(normal, 2);
  expect(0.03125, 0.0625, 0.125);
  user.setFeverTime(1);
  expect(0.0078125, 0.0625, 0.125);
  UserInfoConfig::getInstance()->setNewbieStep(1);
  expect(0.00390625, 0.03125, 0.125);
  // Thirty friends take 10 percent off, the one bonus in this test that also shortens the offline
  // time.
  FriendManager::getInstance()->setFriendListAmount(30);
  expect(0.003515625, 0.028125, 0.1125);
}

TEST_F(UserInfoSpeedTest, MovementOwningEverything) {
  ownEverything();
  EXPECT_DOUBLE_EQ(user.getUserSpeed(normal, false), 0.019364062017202362);
  EXPECT_DOUBLE_EQ(user.getUserSpeed(normal, true), 0.09112499517202384);
  EXPECT_DOUBLE_EQ(user.getUserSpeed(prison, false), 0.0068553624402155249);
}

TEST_F(UserInfoSpeedTest, MovementInPrison) {
  own(FOOT, 32);
  // A value of 10 takes 10 percent off, while 0 and 11 give nothing.
  for (const auto& [value, seconds] : {std::pair(0, 0.125), std::pair(10, 0.1125), std::pair(11, 0.125)}) {
    user.setAttendVip(value, false);
    EXPECT_DOUBLE_EQ(user.getUserSpeed(prison, false), seconds) << value;
  }
  ownSet(14);
  // Set 14 halves the time in alternating spans of ten kills: 21 and 30 are inside, 31 is not, 41
  // is again.
  for (const auto& [kills, seconds] : {std::pair(20, 0.125), std::pair(21, 0.0625), std::pair(30, 0.0625),
                                       std::pair(31, 0.125), std::pair(41, 0.0625)}) {
    PrisonManager::getInstance()->setDungeonKill(kills);
    EXPECT_DOUBLE_EQ(user.getUserSpeed(prison, false), seconds) << kills;
  }
}

TEST_F(UserInfoSpeedTest, PricesNeverFallBelowNothing) {
  // One level takes 2 percent off, so level 50 reaches 0 and level 51 must not turn the rate
  // negative.
  for (const auto& [level, rate] :
       {std::pair(0, 100), std::pair(7, 86), std::pair(50, 0), std::pair(51, 0)}) {
    user.setArtifactLevel(normal, 6, level, false);
    EXPECT_EQ(user.getBuySaleRate(normal), rate) << level;
  }
  EXPECT_EQ(user.getBuySaleRate(devil), 100);
}

}  // namespace
