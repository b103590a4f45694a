/*
 * Checks the town's effects, prices, upgrades, saved lists and rewards on the manager itself,
 * without a screen. Upgrades turn gold and gems into levels and progress, which end up in
 * comma-separated lists under short keys. Reward requests are answered through a callback, so a
 * test has to step the game before it looks at the outcome. Gold is handled as strings of digits,
 * because the amounts go far beyond what a number type holds exactly.
 */
#include <cmath>

#include "engine/files/Files.h"
#include "game/costumes/CostumeManager.h"
#include "game/home/town/InfoTownReward.h"
#include "game/home/town/TownManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"

namespace {

using enum TownManager::Building;
using Outcome = std::pair<bool, int>;

// Writes large amounts readably: number("55", 27) is 55 followed by 27 zeros, or 5.5 * 10^28.
std::string number(const std::string& digits, int zeros) {
  return digits + std::string(zeros, '0');
}

class TownManagerTest : public GameTest {
 protected:
  // The step lets the answer arrive. The outcome isn't cleared first, so a claim without an answer
  // leaves the previous one standing.
  void claim(int type, int level) {
    town.requestReward(type, level, [this](bool ok, int result) { outcome = Outcome(ok, result); });
    step();
  }

  UserInfo& user = *UserInfo::getInstance();
  UserInfoMoney& money = *UserInfoMoney::getInstance();
  TownManager& town = *TownManager::getInstance();
  std::optional<Outcome> outcome;
};

TEST_F(TownManagerTest, Effects) {
  // Covers level 0, ordinary levels, a level beyond the cap (villa 2500 counts as 2000) and a
  // building number that doesn't exist, which has no effect.
  const struct {
    E_TOWN building;
    int level;
    double effect;
  } cases[] = {{TOWER, 0, 0},     {TOWER, 11, 12},     {APARTMENT, 20, 30},
               {VILLA, 17, 17},   {VILLA, 2500, 2000}, {MANSION, 21, 22},
               {SATELLITE, 0, 0}, {SATELLITE, 11, 12}, {7, 5, 0}};
  for (const auto& [building, level, effect] : cases)
    EXPECT_EQ(town.getTownEffect(building, level), effect) << building << " at " << level;
  // The satellite's effect builds on the tower: with the tower at 700, its first level is worth
  // 2^70.
  town.setTownLevel(TOWER, 700);
  EXPECT_DOUBLE_EQ(town.getTownEffect(SATELLITE, 1), std::exp2(70));
  EXPECT_EQ(town.getTownEffect(SATELLITE, 9999), town.getTownEffect(SATELLITE, 2000));
}

TEST_F(TownManagerTest, Prices) {
  EXPECT_EQ(town.getTownPriceCoin(TOWER, 0), number("1", 30));
  EXPECT_EQ(town.getTownPriceCoin(VILLA, 1), number("2", 33));
  EXPECT_EQ(town.getTownPriceCoin(VILLA, 1023), number("1", 33));
  EXPECT_EQ(town.getTownPriceCoin(SATELLITE, 3), town.getTownPriceCoin(TOWER, 700) + "000");
  EXPECT_EQ(town.getTownPriceGem(TOWER, 9), 100);
  EXPECT_EQ(town.getTownPriceGem(SATELLITE, 10), 10100);
  EXPECT_EQ(town.getTownPriceGem(VILLA, 10), 0);

  CostumeManager::getInstance()->setExist(CostumeManager::BODY, 28, 1);
  CostumeManager::getInstance()->setExist(CostumeManager::CAPE, 32, 1);
  user.setAttendVip(5, false);
  // The tower falls from 10^30 to 5.5% of it, the villa from 10^33 to 55%.
  EXPECT_EQ(town.getTownPriceCoin(TOWER, 0), number("55", 27));
  EXPECT_EQ(town.getTownPriceCoin(VILLA, 0), number("55", 31));
  user.setAttendVip(12, false);
  // The villa is back at its full price although the costumes are still there, so its discount
  // hung on the value set by setAttendVip.
  EXPECT_EQ(town.getTownPriceCoin(VILLA, 0), number("1", 33));
}

TEST_F(TownManagerTest, InvestedGoldAddsUpToLevels) {
  // The first levels cost 10, 20 and 40 of these.
  constexpr int zeros = 32;
  money.setGold("5000", false, false);
  // The amount is more than the player has, and the balance ends at 100. Four of the ten units for
  // the first level are now invested.
  EXPECT_EQ(town.onTownUpgrade(VILLA, number("4", zeros)), BUY_DONE);
  EXPECT_EQ(town.getTownLevel(VILLA), 0);
  EXPECT_EQ(money.getGold(), "100");

  // The expectations only look ahead and invest nothing: 4 + 1 of 10 is 50%, and 4 + 6 completes
  // level 1 with 0% left over.
  EXPECT_EQ(town.getBuildingUpgradeExpectPercent(VILLA, number("1", zeros)), 50);
  EXPECT_EQ(town.getBuildingUpgradeExpectLevel(VILLA, number("6", zeros)), 1);
  EXPECT_EQ(town.getBuildingUpgradeExpectPercent(VILLA, number("6", zeros)), 0);
  // 4 + 36 = 40 units: 10 and 20 go to two levels, and the 10 left are 25% of the 40 for the
  // third.
  EXPECT_EQ(town.getBuildingUpgradeExpectPercent(VILLA, number("36", zeros)), 25);
  town.onTownUpgrade(VILLA, number("36", zeros));
  EXPECT_EQ(Saved::text("k_fe"), "0,0,2,0,0,0,");
  EXPECT_EQ(Saved::text("k_fd"), "0,0," + number("1", zeros + 1) + ",0,0,0,");

  // More than all 700 levels need. The surplus isn't kept as progress, and the 100 gold that
  // remain explain the 5100 below.
  town.onTownUpgrade(VILLA, number("1", 400));
  EXPECT_EQ(town.getTownLevel(VILLA), 700);
  EXPECT_EQ(town.getBuildingProgress(VILLA), "0");
  money.setGold("5000", false, false);
  EXPECT_EQ(town.onTownUpgrade(VILLA, money.getGold()), BUY_REFUSED);
  EXPECT_EQ(money.getGold(), "5100");
}

TEST_F(TownManagerTest, TheTowerTakesGoldAndGemsTogether) {
  // Enough gems for one level at 100 but not for two. The first attempt fails for want of gold,
  // the third for want of gems.
  money.setGem(150 - money.getGem(), true);
  EXPECT_EQ(town.onTownUpgradeTower(), BUY_TOO_POOR);
  money.setGold(number("9", 30), false, false);
  EXPECT_EQ(town.onTownUpgradeTower(), BUY_DONE);
  EXPECT_EQ(town.onTownUpgradeTower(), BUY_TOO_POOR);
  EXPECT_EQ(Saved::text("k_fe"), "1,0,0,0,0,0,");
  EXPECT_EQ(money.getGem(), 50);
  // Only the leading digits are compared: 9 * 10^30 less 10^30, while small gold from before sits
  // in the last places.
  EXPECT_EQ(money.getGold().substr(0, 3), "800");

  town.setTownLevel(SATELLITE, 1000);
  EXPECT_EQ(town.onTownUpgradeSatellite(), BUY_REFUSED);
}

TEST_F(TownManagerTest, SavedListsAreReadAsFarAsTheyAreSound) {
  for (const char* levels : {"1,2,3,4,9999,6,", "1,2,3,4,9999,6"}) {
    // Cleared in each round, so that the 6 has to come from the list, with or without a comma at
    // its end.
    town.setTownLevel(SATELLITE, 0);
    Saved::set("k_fe", levels);
    Saved::set("k_fd", "12,x1,,34");
    Saved::set("k_fs", 3);
    town.loadData();
    town.saveData();
    EXPECT_EQ(Saved::text("k_fe"), "1,2,3,4,700,6,");
    // The unreadable x1, the empty entry and the two entries that the list lacks all become 0,
    // without disturbing the 34 after them.
    EXPECT_EQ(Saved::text("k_fd"), "12,0,0,34,0,0,");
    EXPECT_EQ(town.getSatelliteStep(), 3);
  }
}

TEST_F(TownManagerTest, TheServerPaysEachRewardOnceAndRemembersIt) {
  readyToPlay();
  claim(InfoTownReward::TOWER, 25);
  EXPECT_EQ(outcome, Outcome(true, 1));
  claim(InfoTownReward::TOWER, 25);
  // The second claim fails with 3, and the coins stay at the 20 of the first.
  EXPECT_EQ(outcome, Outcome(false, 3));
  EXPECT_EQ(money.getCostumeCoin(), "20");
  claim(InfoTownReward::SATELLITE, 25);
  // Satellite rewards come at full hundreds, so there is none for level 25.
  EXPECT_EQ(outcome, Outcome(false, 2));

  const int gems = money.getGem();
  // The callback changes the town itself, and that change has to reach the save as well.
  town.requestReward(InfoTownReward::TOWER, 10, [this](bool, int) { town.setSatelliteStep(4); });
  step();
  EXPECT_EQ(money.getGem(), gems + 500);
  EXPECT_EQ(Saved::integer("k_fs"), 4);

  // Forgets which rewards were claimed, so the first one, at 10, is open again. The server's
  // answer brings back the claims of 10 and 25, which makes 50 the next.
  town.setLoad();
  EXPECT_EQ(town.getObjectTownRewardLast(InfoTownReward::TOWER)->getCondition(), 10);
  bool answered = false;
  town.requestInfo([&](bool ok) { answered = ok; });
  step();
  EXPECT_TRUE(answered);
  EXPECT_EQ(town.getObjectTownRewardLast(InfoTownReward::TOWER)->getCondition(), 50);

  // From here no request is answered by itself, and each has to be failed by hand. answered is
  // still true from before, so it only turns false if the callback really runs.
  http.always = nullptr;
  town.requestInfo([&](bool ok) { answered = ok; });
  http.fail();
  claim(InfoTownReward::TOWER, 50);
  http.fail();
  step();
  EXPECT_FALSE(answered);
  EXPECT_EQ(outcome, Outcome(false, -1));
  // A failed claim must not mark the reward as taken.
  EXPECT_EQ(town.getObjectTownRewardLast(InfoTownReward::TOWER)->getCondition(), 50);
}

TEST_F(TownManagerTest, TheGameHasEveryTextPictureAndReward) {
  readyToPlay();
  for (E_TOWN building = TOWER; building <= SATELLITE; ++building) {
    EXPECT_NE(town.getTownName(building), "");
    EXPECT_NE(town.getTownExplain(building), "");
    // The satellite has no floors to draw, so its paths must be empty, while those of the other
    // buildings must name existing files.
    for (const std::string& path :
         {town.getBuildingPathFloorBottom(building), town.getBuildingPathFloor(building),
          town.getBuildingPathFloorTop(building)})
      EXPECT_TRUE(building == SATELLITE ? path.empty() : Files::exists(path)) << path;
  }
  for (const InfoTownReward* reward : town.getListTownReward()) EXPECT_TRUE(reward->getItems());
  // Each hundred levels launch a satellite, which takes a reward. The top level closes the pad instead, so a
  // reward there could never be had.
  const int top = town.getTownLevelMax(SATELLITE);
  for (int level = 100; level <= top; level += 100)
    EXPECT_EQ(town.getObjectTownReward(InfoTownReward::SATELLITE, level) != nullptr, level < top) << level;
}

}  // namespace
