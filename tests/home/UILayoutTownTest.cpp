/*
 * Puts building levels, satellite steps, gold and gems in place directly, then opens the town
 * window and checks what it draws, charges and says. The buildings are judged by counting sprites
 * in a layer, the launch pad by its named nodes. Satellite tests go through openPad, which also
 * brings the pad into view. Launches take time, so those tests let the clock run and watch the
 * lock that PopupLoadingLock holds meanwhile.
 */
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollBox.h"
#include "game/home/town/TownManager.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "tests/home/HomeTest.h"
#include "tests/support/Eyes.h"

namespace {

class UILayoutTownTest : public HomeTest {
 protected:
  static TownManager& town() { return *TownManager::getInstance(); }
  // Gold is written as decimal text, because these amounts outgrow the built-in number types: "1"
  // with 500 zeros is one of them.
  static void giveGold(const std::string& digits, size_t zeros) {
    money().setGold(digits + std::string(zeros, '0'), true, true);
  }
  void openTown() { open(PopupSubFunction::TOWN); }
  // Levels and steps are set before the window opens. With a tower of 700 the right arrow is
  // hidden just after opening, as the first test shows, so the view goes back to its origin before
  // the arrow is tapped. The 0.6 seconds leave time for the scrolling.
  void openPad(int level, int launched) {
    town().setTownLevel(TownManager::TOWER, 700);
    town().setTownLevel(TownManager::SATELLITE, level);
    town().setSatelliteStep(launched);
    town().setSatelliteTutorial(1);
    openTown();
    view()->setInnerPosition({});
    tap("UI_ARROW_R");
    run(0.6f);
  }

  ScrollBox* view() const { return find("UI_CONTAINER_BUILDING")->ancestor<ScrollBox>(); }
  // Looks at direct children only and passes over nodes that aren't sprites. Part of the path is
  // enough for a match.
  int picturesIn(const std::string& layer, const std::string& partOfPath) const {
    return static_cast<int>(std::ranges::count_if(find(layer)->children(), [&](Node* node) {
      const auto* sprite = dynamic_cast<Sprite*>(node);
      return sprite && sprite->picture().find(partOfPath) != std::string::npos;
    }));
  }
};

TEST_F(UILayoutTownTest, ABuildingGetsAStoreyForTwentyLevels) {
  // Whole twenties count: 19 levels give no middle storey, 40 give 2 and 700 give 35.
  town().setTownLevel(TownManager::APARTMENT, 19);
  town().setTownLevel(TownManager::VILLA, 40);
  town().setTownLevel(TownManager::MANSION, 130);
  town().setTownLevel(TownManager::BUILDING, 65);
  town().setTownLevel(TownManager::TOWER, 700);
  openTown();
  EXPECT_EQ(picturesIn("UI_CONTAINER_BUILDING", "tower1_middle"), 0);
  EXPECT_EQ(picturesIn("UI_CONTAINER_BUILDING", "tower2_middle"), 2);
  EXPECT_EQ(picturesIn("UI_CONTAINER_BUILDING", "tower5_middle"), 35);
  EXPECT_EQ(view()->innerSize().height, find("UI_CONTAINER_BUILDING")->height());
  EXPECT_FALSE(find("UI_ARROW_R")->isVisible());
  picture("top");
  view()->setInnerPosition({});
}

TEST_F(UILayoutTownTest, InvestingSaysHowFarTheGoldGoes) {
  openTown();
  tap("TOWN_2");
  EXPECT_TRUE(shows(ui::text("t_ui_tamrin_town_upgrade_error")));
  answer("t_ui_confirm");

  // The first floors cost 1, 2 and 4 of these.
  giveGold("4", 33);
  // Of the 4 units, 1 and 2 pay for two floors. The remaining 1 is a quarter of the 4 that the
  // third floor costs, hence floor 2 at 25%.
  tap("TOWN_2");
  EXPECT_TRUE(shows("Do you want to buy this\nfor 4.0K Gold?\nFloor 0 0% -> Floor 2 25%"));
  answer("t_ui_no");
  EXPECT_EQ(town().getTownLevel(TownManager::APARTMENT), 0);
  buy("TOWN_2");
  EXPECT_EQ(town().getBuildingPercent(TownManager::APARTMENT), 25);
  EXPECT_TRUE(shows("Floor 2"));
}

TEST_F(UILayoutTownTest, TheTowerAsksForWhatIsMissingAndThenGrowsAtOnce) {
  openTown();
  // The gold given at the end of the first round lets the second get as far as the missing gems.
  for (const char* missing : {"t_ui_currency_gold", "t_ui_currency_gem"}) {
    tap("TOWN_1");
    ASSERT_TRUE(popup<PopupCurrencyDetail>());
    EXPECT_TRUE(shows(ui::text(missing)));
    closePopup();
    giveGold("1", 31);
  }
  setGems(100);
  // The place is taken before the first tap, so the second press lands there whatever the purchase
  // has changed. The first floor uses up all 100 gems, so a second purchase would show itself by
  // the currency popup.
  const Vec2 mouse = eyes::middleOf(find("TOWN_1"));
  tap("TOWN_1");
  pressAgain(mouse);
  EXPECT_FALSE(popup<PopupCurrencyDetail>()) << "A double click buys one floor";
  EXPECT_EQ(town().getTownLevel(TownManager::TOWER), 1);
  EXPECT_EQ(money().getGem(), 0);
}

TEST_F(UILayoutTownTest, TheGiftIsPaidFromItsLevelOnAndMakesWayForTheNext) {
  town().setTownLevel(TownManager::TOWER, 9);
  openTown();
  tap("TOWER_GIFT");
  EXPECT_TRUE(shows(ui::text("t_ui_tamrin_town_reward_condition", 10)));
  EXPECT_TRUE(http.sentTo("/user/town/reward").empty());

  // The level rises while the window is open, and the gift has to go by the new one.
  town().setTownLevel(TownManager::TOWER, 10);
  tap("TOWER_GIFT");
  EXPECT_EQ(money().getGem(), 500);
  EXPECT_TRUE(shows("Floor 25"));
}

TEST_F(UILayoutTownTest, WithoutAnAnswerTheTownCloses) {
  http.always = nullptr;
  openTown();
  // The town's request has been left waiting until now; its failure must close both the window and
  // the loading popup.
  http.fail();
  step();
  EXPECT_TRUE(shows(ui::text("t_ui_error_30")));
  EXPECT_FALSE(popup<PopupSubFunction>());
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(UILayoutTownTest, ThePadShowsHowFarTheSatelliteIs) {
  const struct {
    int level, launched;
    std::string rocket;
    int moles;
  } cases[] = {{100, 1, "", 0},   {119, 1, "01", 1}, {185, 1, "08", 6},
               {200, 1, "10", 2}, {750, 1, "10", 2}, {1000, 9, "", 0}};
  // After one launch the gauge runs from level 100 to 200: level 119 is 19% with rocket picture
  // 01, level 185 is 85% with picture 08. From 200 on it stays at 100% with picture 10, even at
  // 750, and only then is there a launch button.
  for (const auto& each : cases) {
    SCOPED_TRACE(each.level);
    openPad(each.level, each.launched);
    picture(std::to_string(each.level));
    EXPECT_EQ(std::ranges::count(find("UI_CONTAINER_SATELLITE_LAUNCH")->children(), "WORKER", &Node::name),
              each.moles);
    EXPECT_EQ(find("LAUNCH") != nullptr, each.rocket == "10");
    ASSERT_EQ(find("ROCKET") != nullptr, !each.rocket.empty());
    if (each.rocket.empty()) continue;
    EXPECT_TRUE(find<Sprite>("ROCKET")->picture().ends_with(each.rocket + ".png"));
    EXPECT_EQ(find<ProgressBar>("LAUNCH_GAUGE")->percent(), std::min(each.level - 100, 100));
    EXPECT_TRUE(shows("Lv 101") && shows("Lv 200"));
  }
}

TEST_F(UILayoutTownTest, AFinishedSatelliteIsLaunchedBeforeTheNextLevel) {
  // Gold and gems are plentiful here, so the refusal can only come from the satellite that still
  // waits on the pad.
  openPad(200, 1);
  giveGold("1", 500);
  setGems(20000);
  tap("TOWN_6");
  EXPECT_TRUE(shows(ui::text("t_ui_tamrin_town_rokcet_error_2")));
  EXPECT_EQ(town().getTownLevel(TownManager::SATELLITE), 200);

  tap("LAUNCH");
  // Coins and step are due at once, before the lift-off has played. The lock is still there after
  // 2.1 seconds and gone 3 seconds later.
  EXPECT_EQ(money().getCostumeCoin(), "300");
  EXPECT_EQ(town().getSatelliteStep(), 2);
  run(2.1f);
  picture("lift-off");
  EXPECT_TRUE(PopupLoadingLock::isShow());
  run(3);
  EXPECT_FALSE(PopupLoadingLock::isShow());
  picture("space");
  tap(find("UI_CONTAINER_SATELLITE")->find(2));
  EXPECT_TRUE(shows("Launched at level 200"));

  tap("TOWN_6");
  EXPECT_EQ(town().getTownLevel(TownManager::SATELLITE), 201);
}

TEST_F(UILayoutTownTest, ClosingTheTownDuringALaunchLeavesNoLock) {
  openPad(100, 0);
  tap("LAUNCH");
  ASSERT_TRUE(PopupLoadingLock::isShow());
  // Hides the window in the middle of the launch; the lock must not outlast it.
  popup<PopupSubFunction>()->hide();
  run(0.1f);
  EXPECT_FALSE(PopupLoadingLock::isShow());
}

TEST_F(UILayoutTownTest, ASatelliteThatWasPaidForBeforeFreesThePad) {
  // Claims the reward for 100 without the window, and openPad then sets the step to 0 as if
  // nothing had been launched. The launch must still move the step to 1, or the pad would stay
  // occupied.
  town().requestReward(2, 100, nullptr);
  run(0.1f);
  openPad(100, 0);
  tap("LAUNCH");
  EXPECT_TRUE(shows(ui::text("t_ui_growth_pack_reward_msg")));
  answer("t_ui_confirm");
  EXPECT_EQ(town().getSatelliteStep(), 1);
  EXPECT_FALSE(find("LAUNCH"));
}

}  // namespace
