/*
 * Plays the daily and weekly missions as a player would and checks what the server pays for them.
 * A test reports deeds to the mission manager, opens the popup on the stage and taps the claim
 * buttons, or sends a claim directly to see only the reply. Game, popup and server share one
 * clock, which some tests move to the next reset to begin a new day or week. The last test has a
 * fixture of its own, as it closes the game and starts it again.
 */
#include "engine/scroll/TableView.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/home/PopupSubFunction.h"
#include "game/missions/PopupMissionDefault.h"
#include "game/pets/equipment/PetEquipScene.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/UtilsScene.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassManager.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Missions.h"

namespace {

using enum E_DAILY_QUEST;
constexpr auto daily = E_MISSION_RESET_TYPE::DAILY, weekly = E_MISSION_RESET_TYPE::WEEKLY;
// Idx numbers as the table has them, which are also the numbers in the button names: shop is
// claimed with CLAIM_3. In these tests those of the week lie above 100.
constexpr int allOfTheDay = 1, playTime = 2, shop = 3, allOfTheWeek = 101, weeklyPlayTime = 103;
constexpr int day = 24 * 60 * 60;

ServerMissionManager& missions() {
  return *ServerMissionManager::getInstance();
}

// The idx has to be in the loaded table, because the pointer is followed without a check.
InfoServerMission& mission(int idx) {
  return *missions().getServerMissionInfo(idx);
}

class DailyMissionWalkTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran();
    enterStage();
  }
  void openMissions() {
    tap("DAILY_MISSION");
    run(0.3f);
  }
  void scrollDownTo(const std::string& button) {
    auto* list = find<TableView>("MISSION_LIST");
    // The button may have no node yet, so null counts as out of view.
    const auto isInView = [&](const Node* node) { return node && list->covers(node->toWorld({})); };
    while (!isInView(find(button)) && list->offset().y < 0) {
      // The offset rises to 0 at the bottom of the list. From -120 it goes to -70, -20 and 0,
      // where min keeps it from going further. If the button has not come by then, the loop just
      // ends and the tap that follows has nothing to press.
      list->setOffset({0, std::min(list->offset().y + 50, 0.0f)});
      step();
    }
  }
  void deed(E_DAILY_QUEST kind, int amount) {
    missions().setServerMission(kind, amount);
    step();
  }
  // Claims from the top of the list, where a paid row makes room for the next.
  void claimAll(std::initializer_list<int> numbers) {
    for (const int idx : numbers) {
      tap("CLAIM_" + std::to_string(idx));
      EXPECT_TRUE(mission(idx).isServerComplete()) << idx;
      EXPECT_FALSE(popup<PopupDefault>()) << idx;
    }
  }
  // Whether the server pays.
  bool claim(int idx) {
    // The callback writes into this local, so the reply has to come within the 0.1 s below. No
    // reply counts as not paid.
    bool isPaid = false;
    missions().requestMissionReward(&mission(idx), [&](bool succeeded, int) { isPaid = succeeded; });
    run(0.1f);
    return isPaid;
  }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
};

TEST_F(DailyMissionWalkTest, FiveRewardsOfADayOpenTheSixth) {
  deed(PLAYTIME_S, 600);
  deed(VISIT_SHOP, 1);
  deed(REVIVE, 1);
  deed(ADS_MYHOME, 2);
  deed(USE_GEM, 200);
  openMissions();
  picture("daily");
  // Read after the deeds and just before the claims, so that the difference holds nothing but the
  // rewards.
  const int before = gems();
  // The mission for the whole day comes last, because it is the five claims before it that fulfil
  // it.
  claimAll({2, 3, 4, 5, 6, allOfTheDay});
  EXPECT_EQ(gems() - before, 80);
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "15");
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_FALSE(missions().isServerMissionCompleteDaily());
  const PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
  ASSERT_TRUE(pass);
  // Level and exp are added up, so the check also holds if the exp gained has turned into a level.
  EXPECT_GT(pass->getLevel() + pass->getExp(), 0);

  EXPECT_TRUE(shows(ui::text("t_server_dailymission_block3")));
  EXPECT_FALSE(find("GO_9"));
  EXPECT_FALSE(find("CLAIM_1"));
  run(4);
  picture("claimed");
}

TEST_F(DailyMissionWalkTest, FiveRewardsOfAWeekWinABadgeThatCountsAtOnce) {
  deed(PLAYTIME_S, 7200);
  deed(QUEST_DAILY_DONE, 25);
  deed(REVIVE, 7);
  deed(ADS_MYHOME, 10);
  deed(USE_GEM, 2000);
  openMissions();
  tap("TAB_WEEKLY");
  picture("weekly");
  // Same order as for the day: 101 can only be claimed after the other five.
  claimAll({102, 103, 104, 105, 106, allOfTheWeek});
  // Looked at before requestInfo, so the buff must come from the claim itself and not from a newly
  // loaded list of badges.
  EXPECT_FLOAT_EQ(BadgeManager::getInstance()->getBadgeBuffCount(E_BADGE_BUFF::ATTACK, 0), 0.01f);
  BadgeManager::getInstance()->requestInfo(nullptr);
  step();
  EXPECT_EQ(seen::ownedBadges(), std::vector<int>{201});
}

TEST_F(DailyMissionWalkTest, ThePlayTimeRunsInItsRowUntilItCanBeClaimed) {
  openMissions();
  // 590 s are 09 : 50. The row shows 09 : 55 five seconds later and can be claimed at 600 s,
  // another five seconds on, which fits in the limit of 8.
  mission(playTime).setCurrentCount(590);
  runUntil([this] { return shows("09 : 55 / 10 : 00"); });
  EXPECT_FALSE(find("GO_2")) << "There is nowhere to go for it";
  runUntil([this] { return find("CLAIM_2"); }, 8);
  claimAll({playTime});

  // 3720 s are 01 : 02 : 00, so the text waited for comes after five seconds of play.
  mission(weeklyPlayTime).setCurrentCount(3720);
  tap("TAB_WEEKLY");
  runUntil([this] { return shows("01 : 02 : 05 / 02 : 00 : 00"); }, 8);
}

TEST_F(DailyMissionWalkTest, TheListStaysWhereItIsAfterAClaim) {
  deed(ESTONE_BUY, 1);
  openMissions();
  scrollDownTo("CLAIM_8");
  tap("CLAIM_8");
  EXPECT_TRUE(mission(8).isServerComplete());
  // Row 7 is next to the claimed one and row 1 at the top, so the pair tells whether the list has
  // kept its place or has jumped back.
  EXPECT_TRUE(find("GO_7"));
  EXPECT_FALSE(find("GO_1"));
}

TEST_F(DailyMissionWalkTest, EachShortcutClosesThePopupOverItsTarget) {
  UserInfo::getInstance()->setEquipHigh(E_PLACE::NORMAL, 76);
  // A shortcut may leave several popups open, so all are closed first. What is found afterwards
  // was therefore opened by this press.
  const auto go = [this](int idx) {
    while (popup<DelegatePopup>()) closePopup();
    openMissions();
    scrollDownTo("GO_" + std::to_string(idx));
    tap("GO_" + std::to_string(idx));
    run(1);
    EXPECT_FALSE(popup<PopupMissionDefault>()) << idx;
  };
  go(4);
  EXPECT_TRUE(popup<PopupRevive>());
  go(5);
  EXPECT_TRUE(popup<PopupSubFunction>());
  picture("my_home");
  go(6);
  EXPECT_TRUE(popup<PopupSubFunction>());
  picture("item_shop");
  go(8);
  EXPECT_TRUE(popup<PopupCostumeDefault>());
  go(9);
  EXPECT_TRUE(popup<PopupSubFunction>());
  picture("mine");
  // This one comes last because it leaves the stage for another scene, where DAILY_MISSION could
  // not be tapped again.
  go(7);
  EXPECT_TRUE(dynamic_cast<PetEquipScene*>(UtilsScene::getRunningLayer()));
}

TEST_F(DailyMissionWalkTest, AClosedRaidLeavesThePopupOpen) {
  setTable(E_TABLE::DAILY_WEEKLY_MISSION, R"([
    {"idx":1, "text":"t_ui_reward", "mission_complete_count":1, "redirection":15, "is_event_mission":2}])");
  // Has to follow setTable and precede the popup, so that the popup is built from the one mission
  // above.
  missions().setLoadMission();
  openMissions();
  picture("event");
  tap("GO_1");
  EXPECT_TRUE(shows(ui::text("t_ui_new_raid_condition_1")));
  // Takes away only the message, so the missions have to be there beneath it.
  closePopup();
  EXPECT_TRUE(popup<PopupMissionDefault>());
}

TEST_F(DailyMissionWalkTest, AFailedClaimIsReportedAndCanBeTriedAgain) {
  deed(VISIT_SHOP, 1);
  openMissions();
  // Every request now gets an empty reply. The handler that works is kept, to be put back before
  // the second try.
  const auto working = std::exchange(http.always, [](const auto&) { return HttpDevice::Reply{}; });
  tap("CLAIM_3");
  EXPECT_TRUE(shows(ui::text("t_ui_error_2")));
  EXPECT_FALSE(PopupLoading::isShow());
  http.always = working;
  closePopup();
  EXPECT_FALSE(popup<PopupDefault>()) << "He is told once";
  claimAll({shop});
}

TEST_F(DailyMissionWalkTest, AClaimThatComesAfterMidnightFindsTheNewDay) {
  deed(VISIT_SHOP, 1);
  openMissions();
  setTime(missions().getResetTime(daily));
  run(1.1f);
  tap("CLAIM_3");
  // The visit belonged to the day that has ended, so there is neither an error nor a reward left
  // to claim.
  EXPECT_FALSE(popup<PopupDefault>() || find("CLAIM_3"));
}

TEST_F(DailyMissionWalkTest, TheServerPaysOnceAndOnlyWhatWasDoneInThePeriod) {
  EXPECT_FALSE(claim(shop));
  deed(VISIT_SHOP, 1);
  deed(REVIVE, 1);
  EXPECT_TRUE(claim(shop));
  // The same deed is not paid for twice.
  EXPECT_FALSE(claim(shop));

  // The day turns before the game has looked at its clock.
  const int season = missions().getSeason(daily);
  setTime(missions().getResetTime(daily));
  EXPECT_FALSE(claim(4));
  // The second one comes when the server has begun the new day for him.
  for (int late = 0; late < 2; ++late) missions().requestUpdateMission(nullptr, daily);
  step();
  // Two updates were asked for, but only one day has turned, so the season goes up by one and not
  // by two.
  EXPECT_EQ(missions().getSeason(daily), season + 1);
  EXPECT_EQ(missions().getResetTime(daily), UtilsDate::getTime() + day);
  EXPECT_EQ(mission(4).getCurrentCount(), 0);
  EXPECT_FALSE(mission(shop).isServerComplete());
  EXPECT_EQ(seen::missionCount(REVIVE), 1) << "The week goes on";

  // Only now does the weekly count of the revival go back to 0.
  setTime(missions().getResetTime(weekly));
  runUntil([] { return seen::missionCount(REVIVE) == 0; }, 2);
}

using DailyMissionRestartTest = ApplicationTest;

TEST_F(DailyMissionRestartTest, ThePlayTimeOutlastsARestartButNotTheDay) {
  playFromFirstStart();
  missions().setServerMission(PLAYTIME_S, 300);
  stayAway(60);
  playAgain();
  // A lower bound, as the time goes on counting while the test plays.
  EXPECT_GE(mission(playTime).getCurrentCount(), 300);
  stayAway(day);
  playAgain();
  // The day has begun again and holds just the seconds since the restart, while the week below
  // still has its 300.
  EXPECT_LT(mission(playTime).getCurrentCount(), 60);
  EXPECT_GE(mission(weeklyPlayTime).getCurrentCount(), 300);
}

}  // namespace
