/*
 * Drives two idle popups the way a player meets them: one pays for time away, the other jumps
 * ahead in time. The tests write a departure time, bought levels or charges into Saved first, let
 * a manager calculate the reward as a job, wait for that job, and only then tap buttons and read
 * the screen. Gems, floors and charges are checked in the singletons behind the popups, so a test
 * sees what was really paid and not just what is displayed.
 */
#include "engine/app/Jobs.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsTovGames.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shop/CashManager.h"
#include "game/stage/idle/OfflineRewardManager.h"
#include "game/stage/idle/PopupOffline.h"
#include "game/stage/idle/PopupTimeTravel.h"
#include "game/stage/idle/PopupTimeTravelReward.h"
#include "game/stage/idle/TimeTravelManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/Eyes.h"
#include "tests/support/StageTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

UserInfo& user() {
  return *UserInfo::getInstance();
}

int gems() {
  return UserInfoMoney::getInstance()->getGem();
}

class PopupOfflineTest : public StageTest {
 protected:
  // Gives back the gems that the absence has earned.
  int returnAfter(int seconds) {
    java.answers["showRewardedAd"] = Value();
    Saved::set("k_off_n", UtilsDate::getTime() - seconds);
    OfflineRewardManager::getInstance()->rewardCalculation();
    // The calculation runs as a job. wait() lets it finish and step() hands its result over; a
    // popup created earlier would not find the reward yet.
    Jobs::wait();
    step();
    auto* shown = PopupOffline::create();
    shown->setCallbackResult([this] { gemsAtCallback = gems(); });
    shown->show();
    run(0.5f);
    return OfflineRewardManager::getInstance()->getRewardGem();
  }
  void watch(ADS_RESULT result) {
    tap("AD");
    // No real video plays, so its outcome is delivered here by hand, after the tap that asked for
    // it.
    TovGoogleRewardAds::CBReceiveAdsReward(result);
    run(0.15f);
    EXPECT_FALSE(PopupLoading::isShow());
  }

  // No player can own minus one gem, so a callback that never ran cannot pass for one that saw
  // zero.
  int gemsAtCallback = -1;
};

TEST_F(PopupOfflineTest, ANewcomerTakesHisRewardAsItIs) {
  beStrong();
  // 3599 seconds are 59 minutes and 59 seconds, and the popup has to round down to 59 min.
  const int earned = returnAfter(3599);
  EXPECT_TRUE(shows("59 min"));
  EXPECT_TRUE(shows(ui::text("t_ui_offline_msg11")));
  EXPECT_TRUE(shows(ui::text("t_ui_offline_msg17")));
  picture("open");
  watch(ADS_RESULT::FAILED);
  EXPECT_TRUE(shows(ui::text("t_ui_error_14")));
  closePopup();
  // A failed video pays nothing and leaves the button, so the player may try again or take the
  // plain reward.
  EXPECT_TRUE(find("AD"));
  EXPECT_EQ(gems(), 0);

  tap("CONFIRM");
  EXPECT_GT(earned, 0);
  // The callback must run after the gems are paid: the purse was empty, so it sees exactly the
  // earned amount.
  EXPECT_EQ(gemsAtCallback, earned);
  EXPECT_FALSE(popup<PopupOffline>());
}

TEST_F(PopupOfflineTest, AnAbsenceWithoutAFloorSaysWhy) {
  beVeteran(1000);
  returnAfter(3600);
  EXPECT_EQ(OfflineRewardManager::getInstance()->getRewardFloor(), 0);
  EXPECT_TRUE(shows(ui::text("t_ui_offline_msg18")));
  picture("stuck");
}

TEST_F(PopupOfflineTest, AVideoDoublesItAlsoDuringTheWaitBetweenAds) {
  beVeteran(1000);
  user().setEquip(normal, 115, true);
  user().setEquipHigh(normal, 115);
  user().setArtifactLevel(normal, artifact::offlineSpeed, 7, true);
  user().setArtifactLevel(normal, artifact::pickaxe, 20, true);
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) givePet(pet);
  // With a wait of five seconds set, the AD button must still work, and the wait must still read 5
  // afterwards.
  AdsErrorManager::getInstance()->setAdsCooldown(5, false);
  const int earned = returnAfter(23 * 3600);
  EXPECT_TRUE(shows("23 h 0 min"));
  EXPECT_TRUE(shows("Sleeper's Key\nSpeed +24.5%"));
  EXPECT_FALSE(shows(ui::text("t_ui_offline_msg11")));
  picture("open");

  watch(ADS_RESULT::WATCHED);
  EXPECT_TRUE(shows("(+" + std::to_string(earned) + ")"));
  EXPECT_FALSE(find("AD"));
  EXPECT_EQ(AdsErrorManager::getInstance()->getAdsCooldown(), 5);
  picture("doubled");
  tap("CONFIRM");
  // The purse starts empty, so the doubled reward is the whole sum. The video only announces the
  // extra gems; CONFIRM is what the total is read after.
  EXPECT_EQ(gems(), 2 * earned);
}

TEST_F(PopupOfflineTest, OurOwnPosterAndTheRightToNoAdsDoubleItToo) {
  beStrong();
  const int first = returnAfter(600);
  watch(ADS_RESULT::NONE_AVAILABLE);
  ASSERT_TRUE(popup<PopupAdsTovGames>());
  // The poster gets its 16.1 seconds on screen before CLOSE is tapped.
  run(16.1f);
  tap("CLOSE");
  tap("CONFIRM");

  CashManager::getInstance()->setAdsfreeTime(UtilsDate::getTime() + 100);
  const int second = returnAfter(600);
  tap("AD");
  tap("CONFIRM");
  // The second absence starts on the floor that the first one reached, so the two may earn
  // different gems and are kept apart.
  EXPECT_EQ(gems(), 2 * (first + second));
  // Only the first round asks for a video. With the ad-free time running, AD doubles at once, yet
  // both rounds count as videos in the history.
  EXPECT_EQ(java.count("showRewardedAd"), 1);
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::VIDEO_COUNT), 2);
}

// --- The time jump --------------------------------------------------------------------------------

class TimeJumpWalk : public StageTest {
 protected:
  // Levels and charges must be in Saved before this call, because loadData() reads them here. The
  // highest floor is set after the two helpers, so the test's own value is the last one written.
  void open(int floor, int highest) {
    beVeteran(floor);
    beStrong();
    user().setHighFloor(normal, highest);
    jumps().loadData();
    enterStage();
    tap("TIME_TRAVEL");
    waitForPreview();
    ASSERT_TRUE(popup<PopupTimeTravel>());
  }
  void waitForPreview() {
    Jobs::wait();
    run(0.5f);
    EXPECT_FALSE(PopupLoading::isShow());
  }
  static TimeTravelManager& jumps() { return *TimeTravelManager::getInstance(); }
};

TEST_F(TimeJumpWalk, ThePlayerBuysALongerJumpAndTakesIt) {
  UserInfoMoney::getInstance()->setGem(1000, true);
  open(131, 900);
  // A floor takes 6 seconds in a jump: 600 seconds bring 100 floors, and after the purchase 620
  // seconds bring 103.
  EXPECT_TRUE(shows("10:00"));
  EXPECT_TRUE(shows("+ 100"));
  EXPECT_TRUE(shows("3 / 3"));
  picture("open");
  tap("BUY_0");
  waitForPreview();
  EXPECT_TRUE(shows("10:20"));
  EXPECT_TRUE(shows("+ 103"));
  // The first purchase took 700 of the 1000 gems. The 300 left do not cover the 400 for this one,
  // so the currency popup opens instead.
  tap("BUY_1");
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();

  // Both ways out of the reward popup must pay, so each round leaves by another button.
  for (const char* button : {"CONFIRM", "CLOSE"}) {
    tap("USE");
    Jobs::wait();
    runUntil([this] { return popup<PopupTimeTravelReward>(); });
    run(0.5f);
    picture("reward");
    // Worked out before the tap, while the hero still stands on his old floor.
    const int reached = user().getFloor(normal) + jumps().getRewardFloor();
    EXPECT_TRUE(shows(ui::text("t_ui_town_floor", reached)));
    tap(button);
    EXPECT_EQ(user().getFloor(normal), reached);
    run(0.3f);
    tap("TIME_TRAVEL");
    waitForPreview();
  }
  EXPECT_TRUE(shows("1 / 3"));
}

TEST_F(TimeJumpWalk, ADoubleClickBuysOneLevel) {
  // Enough for two levels, at 5000 and 10000 gems, and floor 900 allows two. So only the popup
  // itself can keep the second click from buying; if it did buy, 5000 would be left.
  UserInfoMoney::getInstance()->setGem(20'000, true);
  open(131, 900);
  const Vec2 mouse = eyes::middleOf(find("BUY_2"));
  tap(mouse);
  pressAgain(mouse);
  EXPECT_EQ(UserInfoMoney::getInstance()->getGem(), 15'000) << "The next level costs twice as much";
}

TEST_F(TimeJumpWalk, AJumpThatCannotBeTakenCostsNoCharge) {
  // The levels are stored in the order jump length, charge time, charge slots.
  Saved::set("k_travel_l", "10,3,2,");
  // The hero already stands on his highest floor, so a jump has nothing to gain.
  open(600, 600);
  picture("locked");
  // The next levels open above floor 2000, and from 600 to 2001 there are 1401 floors to go.
  EXPECT_TRUE(shows(ui::text("t_ui_pet_msg_6_1", 2000) + "\n" + ui::text("t_ui_pet_msg_17", 1401)));
  tap("USE");
  EXPECT_TRUE(shows(ui::text("t_ui_time_jump_error1")));
  tap("CLOSE");

  Saved::set("k_travel_l", "30,30,6,");
  open(131, 4000);
  EXPECT_FALSE(find("BUY_0"));
  picture("all bought");
  user().setItemFeverTime(5, false);
  tap("USE");
  EXPECT_TRUE(shows(ui::text("t_ui_time_jump_mag_3")));
  closePopup();
  user().setItemFeverTime(0, false);

  PrisonManager::getInstance()->setDungeonPlay(true);
  constexpr int prisonBattleTag = 999;
  scene()->add(Node::create(), 0, prisonBattleTag);
  tap("USE");
  pressText(ui::text("t_ui_cancel"));
  run(0.15f);
  // Three basic charges and six bought slots make nine, and cancelling must not touch them.
  EXPECT_EQ(jumps().getTimeTravelCount(), 9);
  tap("USE");
  pressText(ui::text("t_ui_confirm"));
  EXPECT_EQ(jumps().getTimeTravelCount(), 8);
  // Agreeing to the jump also ends the prison battle, seen here by its node leaving the scene.
  EXPECT_FALSE(scene()->find(prisonBattleTag));
}

TEST_F(TimeJumpWalk, ChargesGrowBackAlsoWhenTheClockWasAhead) {
  Saved::set("k_travel_c", 1);
  // A time in the future must not freeze the charges until the clock catches up: the wait starts
  // anew from now, and 4800 seconds later one charge is back.
  Saved::set("k_travel_t", UtilsDate::getTime() + 1000000);
  open(131, 900);
  EXPECT_TRUE(shows("1 / 3"));
  setTime(UtilsDate::getTime() + 4800);
  run(1);
  EXPECT_TRUE(shows("2 / 3"));
}

}  // namespace
