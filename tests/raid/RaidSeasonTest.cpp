/*
 * Checks the raid's rules by sending requests through the game's manager and comparing counts,
 * balances and damage, without opening a window. The helpers for attacks and purchases send a
 * request, let the game run briefly and return the code that the callback stored. Tests prepare
 * the server's state inside onServer, which then asks for the raid's info, so the manager knows
 * the change before the next check. After a test moves the clock, another request brings the
 * manager the new day or season.
 */
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoQuest.h"
#include "game/player/UserInfoMoney.h"
#include "game/raid/RaidResults.h"
#include "game/raid/records/InfoRaidDragon.h"
#include "server/raid/RaidState.h"
#include "server/social/Rankings.h"
#include "tests/raid/RaidTest.h"

namespace {

// The game's manager against the stand-in server.
class RaidSeasonTest : public RaidTest {
 protected:
  int attack() {
    raid().requestAttack([this](int code, auto...) { _code = code; }, 1);
    return answer();
  }
  int buy(NewRaidManager::AttackPayment payment) {
    raid().requestBuyAttackCount([this](bool, int code) { _code = code; }, payment);
    return answer();
  }
  int takeDragonBalls() {
    raid().requestBuyDragonBall([this](bool, int code) { _code = code; }, true);
    return answer();
  }
  void own(E_COSTUME part, E_COSTUME_IDX number) { CostumeManager::getInstance()->setExist(part, number, 1); }

 private:
  // Puts -1 back while reading the code, so an earlier answer can't pass for a new one: if the
  // callback hasn't come within 0.05 seconds, the result is -1.
  int answer() {
    run(0.05f);
    return std::exchange(_code, -1);
  }
  int _code = -1;
};

TEST_F(RaidSeasonTest, AttacksAndTheirOffersRunOutAndComeBackAtMidnight) {
  for (int made = 0; made < 5; ++made) EXPECT_EQ(attack(), raid::success);
  EXPECT_EQ(attack(), raid::notEnough);
  for (int video = 0; video < 3; ++video) EXPECT_EQ(buy(NewRaidManager::BY_VIDEO), raid::success);
  EXPECT_EQ(buy(NewRaidManager::BY_VIDEO), raid::notAllowed);

  // The prices are 10, 10, 15 and 15, which take 69 down to 19. The fifth purchase then fails for
  // want of coins and not because of a limit.
  onServer([](Call& call) { call.wallet().setBalance(E_ITEMS::COSTUME_COIN, 69); });
  for (const char* left : {"59", "49", "34", "19"}) {
    EXPECT_EQ(buy(NewRaidManager::BY_COINS), raid::success);
    EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), left);
  }
  EXPECT_EQ(buy(NewRaidManager::BY_COINS), raid::notEnough);
  // The five free attacks are used up, so 7 is three from videos plus four for coins. The maximum
  // grows with them: 5 + 7 = 12.
  EXPECT_EQ(raid().getAttackCount(), 7);
  EXPECT_EQ(raid().getTotalMaxAttackCount(), 12);
  constexpr int extraAttacks = 15;
  const auto missions = raid().getQuestList();
  const auto mission = std::ranges::find(missions, extraAttacks, &ModelInfo::InfoQuest::idx);
  ASSERT_NE(mission, missions.end());
  EXPECT_EQ((*mission)->count, 7) << "Each counts for its mission at once.";

  setTime(raid().getNextAttackTime());
  askInfo();
  // Midnight takes away the bought attacks that were left, but not the experience from the five
  // attacks made.
  EXPECT_EQ(raid().getAttackCount(), 5);
  EXPECT_EQ(raid().getTotalMaxAttackCount(), 5);
  EXPECT_EQ(raid().getEXP(), 50);
}

TEST_F(RaidSeasonTest, BlowsFollowTheStats) {
  struct Case {
    raid::StatLevels levels;
    int bonus;
    double criticals, doubles, damage;
  };
  // The expected damage is base * (1 + critical chance * critical bonus) * (1 + double chance). In
  // the first row that is 2000 * (1 + 0.15 * 0.5) * (1 + 0.1), in the second the critical bonus
  // has grown to 2. Four levels add 1000 to the base, so at the same rate the 7000 of the third
  // row means that level 99 counts as 20. The bonus of 50 is a percentage, hence the 1.5.
  const Case cases[] = {{{0, 0, 0, 0}, 0, 0.15, 0.1, 2000 * 1.075 * 1.1},
                        {{4, 10, 20, 0}, 0, 0.75, 0.1, 3000 * 2.5 * 1.1},
                        {{99, 0, 0, 20}, 50, 0.15, 0.8, 7000 * 1.075 * 1.8 * 1.5}};
  constexpr double rolls = 1000;
  for (const Case& expected : cases) {
    double criticals = 0, doubles = 0, damage = 0;
    onServer([&](Call& call) {
      for (int roll = 0; roll < rolls; ++roll) {
        const raid::Blow blow = raid::rollBlow(call, expected.levels, expected.bonus);
        criticals += blow.isCritical;
        doubles += blow.isDouble;
        damage += static_cast<double>(blow.damage);
      }
    });
    // Over 1000 rolls a chance of 0.75 strays by about 0.014, so 0.04 leaves room for roughly
    // three times that.
    EXPECT_NEAR(criticals / rolls, expected.criticals, 0.04);
    EXPECT_NEAR(doubles / rolls, expected.doubles, 0.04);
    EXPECT_NEAR(damage / rolls / expected.damage, 1, 0.05);
  }
}

TEST_F(RaidSeasonTest, TheDrakesPlateAndOldPointsStrengthenTheSameBlow) {
  const auto blow = [this] {
    // The same seed before each attack gives the same rolls, so the blows differ only by costume
    // and points.
    server().dice().seed(3);
    attack();
    return raid().getNowDamage();
  };
  const double plain = blow();
  own(CostumeManager::BODY, 38);
  EXPECT_NEAR(blow(), plain * 1.2, 2);
  onServer([](Call& call) { raid::grantAbilityPoints(call, 309); });
  // The bonuses add up instead of multiplying: 1 + 0.2 + 0.3 = 1.5, where 1.2 * 1.3 would give
  // 1.56.
  EXPECT_NEAR(blow(), plain * 1.5, 2);
}

TEST_F(RaidSeasonTest, EachFallenDragonPaysOnce) {
  // One below 15,000, so the first blow crosses that mark and the second one lands beyond it and
  // must not be paid for the same dragons again.
  setDeed(raid::damage, 14'999);
  attack();
  attack();
  EXPECT_EQ(raid().getNowDragon()->getLevel(), 3);
  EXPECT_EQ(raid().getDragonBall(), 2 * 10 + 2 * 20);
  EXPECT_EQ(balance(E_ITEMS::SPIRIT_STONE), 12 + 14);
}

TEST_F(RaidSeasonTest, TheGaugePaysHonorForWhatFillsAfterTheFirstAttack) {
  const auto setPoints = [this](int points) {
    onServer([points](Call& call) { raid::commonState(call)["cooperation"] = points; });
  };
  // Each attack adds one point and the manager shows the rest after full hundreds: 398 + 1 shows
  // 99, and the next attack fills the gauge and shows 0.
  setPoints(398);
  attack();
  EXPECT_EQ(raid().getTotalPoint(), 99);
  EXPECT_EQ(balance(E_ITEMS::HONOR_POINT), 0);
  attack();
  EXPECT_EQ(raid().getTotalPoint(), 0);
  setPoints(650);
  attack();
  attack();
  // The gauge had filled three times before the player's first attack, which pays nothing. The
  // fills at 400, 500 and 600 came later and pay 10 each.
  EXPECT_EQ(UserInfoMoney::getInstance()->getHonorPoint(), "30");
}

TEST_F(RaidSeasonTest, TheSamplesKeepAttacking) {
  const auto standings = [this] {
    std::vector<rankings::Standing> all;
    onServer([&](Call& call) { all = rankings::standings(call, rankings::Board::RAID); });
    return all;
  };
  const auto before = standings();
  ASSERT_GT(before.size(), 10u);
  passDays(1);
  attack();
  // The player enters the list with the first attack, so it grows by exactly one.
  EXPECT_EQ(standings().size(), before.size() + 1);
  EXPECT_GT(standings().front().score, before.front().score);
}

TEST_F(RaidSeasonTest, TheSeasonsEndPaysTheRankOnceAndKeepsOnlyTheAbilityPoints) {
  const int season = raid().getSeason();
  setDeed(raid::damage, 9'000'000);
  onServer([](Call& call) { raid::grantAbilityPoints(call, 12); });
  // The last second of the season still accepts an attack, and without one the player would have
  // no rank to be paid for.
  setTime(raid().getEndSeasonTime() - 1);
  attack();
  onServer([](Call& call) {
    Document& points = raid::commonState(call)["cooperation"];
    // Drops the started hundred and adds two full ones, so the gauge fills exactly twice: 399
    // becomes 500, crossing 400 and 500.
    points = (points.toInt64() / 100 + 2) * 100;
  });
  const int64_t honor = balance(E_ITEMS::HONOR_POINT);

  // More than two weeks pass unseen, yet the season's number rises by one only, and the new season
  // ends with the current week.
  setTime(raid().getEndSeasonTime() + 15 * day);
  EXPECT_EQ(attack(), raid::closed);
  askInfo(true);
  EXPECT_EQ(raid().getSeason(), season + 1);
  EXPECT_EQ(raid().getEndSeasonTime(), Calendar(UtilsDate::getTime()).nextWeek());
  EXPECT_EQ(raid().getTotalDamage() + raid().getEXP() + raid().getAbilityPoint(), 0);
  EXPECT_EQ(raid().getTotalAbilityPoint(), 12 + 1) << "The attack was enough for a level.";
  EXPECT_EQ(balance(E_ITEMS::HONOR_POINT) - honor, 220)
      << "For the first rank, the first tier, and the gauge that has filled twice.";
  EXPECT_FALSE(raid().getListIntroReward().empty());
  EXPECT_EQ(raid().getAttackCount(), 5) << "The refused attack has cost nothing.";
  onServer([](Call& call) {
    EXPECT_EQ(rankings::standingOf(call, rankings::Board::RAID, call.player).rank, 0);
    EXPECT_EQ(call.document("badges")["awards"].list().size(), 2u);
  });
  askInfo();
  EXPECT_EQ(balance(E_ITEMS::HONOR_POINT) - honor, 220);

  passDays(7);
  // Emptied first, so that a reward found after the next request could only come from the second
  // season.
  raid().clearListIntroReward();
  askInfo(true);
  EXPECT_TRUE(raid().getListIntroReward().empty()) << "Who hasn't attacked has no rank.";
}

TEST_F(RaidSeasonTest, LevelsThatWereReachedButNotRaisedKeepTheirPoints) {
  // Both are read before the clock moves, because the manager's end time changes with the season.
  const int64_t today = UtilsDate::getTime(), end = raid().getEndSeasonTime();
  while (attack() == raid::success) continue;
  ASSERT_EQ(ask(&NewRaidManager::requestLevelup, NewRaidManager::raidLevel), raid::success);
  // Weeks later, with a clock that was ahead, and once the new season ends too.
  for (const int64_t moment : {end + 15 * day, today + 60, end}) {
    setTime(moment);
    askInfo();
    // The points must be credited once: neither going back in time nor reaching the same end again
    // may add to the 3.
    EXPECT_EQ(raid().getTotalAbilityPoint(), 3) << moment - today;
    EXPECT_EQ(raid().getAbilityPoint(), 0);
  }
}

TEST_F(RaidSeasonTest, VideosGiveDragonBallsUpToTheDaysLimit) {
  takeDragonBalls();
  own(CostumeManager::HAND, 31);
  takeDragonBalls();
  takeDragonBalls();
  EXPECT_EQ(takeDragonBalls(), raid::notAllowed);
  // The costume piece raises a video's 10 balls to 15, but only for the videos watched after it
  // was owned.
  EXPECT_EQ(raid().getDragonBall(), 10 + 15 + 15);
  EXPECT_EQ(raid().getAdsDragonBallCount(), 3);
  passDays(1);
  EXPECT_EQ(takeDragonBalls(), raid::success);
}

}  // namespace
