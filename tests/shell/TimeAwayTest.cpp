/*
 * Puts time between two moments of play and checks which reward the game then offers. The fixture
 * plays on from a first start; sleepFor(), closeFor() and killFor() move the clock while the game
 * stays open, is closed, or is ended with its late saves undone. offeredMinutes() and
 * takeTheOnlyReward() then read and take what comes. Clock, saves and guest flag carry over from
 * call to call within a test, so the order of calls is part of each case.
 */
#include <filesystem>

#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/GameApplication.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shop/CashManager.h"
#include "game/stage/idle/OfflineRewardManager.h"
#include "game/stage/idle/PopupOffline.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/ApplicationTest.h"

namespace {

constexpr int minute = 60;

// Time away is paid exactly once, however it came about.
class TimeAwayTest : public ApplicationTest {
 protected:
  void SetUp() override {
    playFromFirstStart();
    run(2);
  }

  void passTime(int seconds) { setTime(Clock::seconds() + seconds); }
  // Leaves no game running, so the flag is in place before the next start. The caller has to go on
  // with closeFor() or launch().
  void beGuest(bool isGuest) {
    quit();
    TovHttpNew::_isGuest = isGuest;
  }
  void sleepFor(int seconds) {
    passTime(seconds);
    step();
  }
  void closeFor(int seconds) {
    quit();
    passTime(seconds);
    launch();
  }
  // Only what the store has written by itself stays.
  void killFor(int seconds) {
    const std::string saves = Files::writableFolder(), kept = saves + "../kept/";
    const auto copy = [](const std::string& from, const std::string& to) {
      std::filesystem::remove_all(to);
      std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
    };
    // Copied while the game still runs and put back after quit(), so whatever is saved on the way
    // out is lost, as in a real kill.
    copy(saves, kept);
    quit();
    // The path of kept leads through the save folder, which copy() removes before it reads.
    // Resolving it beforehand keeps it valid.
    copy(std::filesystem::weakly_canonical(kept), saves);
    passTime(seconds);
    launch();
  }

  void answerAsGuest(const char* key) {
    waitForText("t_ui_guest_offline");
    run(0.5f);
    picture("question");
    tapText(key);
  }
  // Declining the question doesn't give the reward up: the minutes are kept and added to a later
  // offer.
  void leaveItForHome() {
    answerAsGuest("t_ui_no");
    waitUntil(isInFight, "the fight, without a reward");
    enterFight();
  }
  void saveToCloud() {
    DataManager::getInstance()->requestSave();
    step();
  }
  void loadCloudSave() {
    waitForText("t_ui_checkdata_btn_2");
    tapText("t_ui_checkdata_btn_2");
  }

  // The whole minutes that the popup offers; it has to come.
  int offeredMinutes() {
    // Returning 0 fails the caller's comparison without reading a reward that never came.
    if (!waitUntil([] { return UtilsScene::findChild<PopupOffline>(); }, "the offline reward")) return 0;
    run(0.5f);
    // Seconds that the game ran on its own fall away in the division: 725 seconds are 12 minutes.
    return OfflineRewardManager::getInstance()->getOfflineTime() / minute;
  }
  // Takes the reward, and sees that neither this game nor the next one offers any more.
  void takeTheOnlyReward() {
    enterFight();
    expectNoReward();
  }
  // The three seconds give a late offer time to show up. The restart without any time passing then
  // reveals a reward that was paid but not cleared from the saves.
  void expectNoReward() {
    run(3);
    EXPECT_TRUE(isInFight());
    closeFor(0);
    waitUntil(isInFight, "the fight, without a reward");
    enterFight();
  }
};

TEST_F(TimeAwayTest, EachWayOfBeingAwayPaysOnce) {
  const std::pair<const char*, std::function<void(int)>> ways[] = {
      {"closed", [this](int seconds) { closeFor(seconds); }},
      {"killed", [this](int seconds) { killFor(seconds); }},
      {"asleep", [this](int seconds) { sleepFor(seconds); }},
  };
  for (const auto& [name, beAway] : ways) {
    // The first is too short for the game to start anew.
    for (const int minutes : {12, 180}) {
      SCOPED_TRACE(name + (" for " + std::to_string(minutes)));
      // Time away mustn't count as time played. An absence of 12 minutes would add 720 here, far
      // beyond the 60 allowed below.
      const int played = DataManager::getHistoryDataInt(E_HISTORY_DATA::PLAY_TIME);
      beAway(minutes * minute);
      EXPECT_EQ(offeredMinutes(), minutes);
      takeTheOnlyReward();
      EXPECT_LT(DataManager::getHistoryDataInt(E_HISTORY_DATA::PLAY_TIME), played + minute);
    }
  }
}

TEST_F(TimeAwayTest, AGuestIsPaidOnceAtHomeOrWhereHeIs) {
  beGuest(true);
  closeFor(480 * minute);
  leaveItForHome();
  // Kept only for comparing addresses: a game that starts anew has another scene.
  const Scene* stage = scene();
  sleepFor(12 * minute);
  run(2);
  EXPECT_EQ(scene(), stage);
  killFor(60 * minute);
  leaveItForHome();
  // One minute is too short to ask about, and it isn't part of the sum below either.
  closeFor(minute);
  waitUntil(isInFight, "the fight, without another question");
  run(2);
  beGuest(false);
  closeFor(30 * minute);
  // What was declined or slept through as a guest adds up with the last absence: 582 minutes.
  EXPECT_EQ(offeredMinutes(), 480 + 12 + 60 + 30);
  takeTheOnlyReward();

  beGuest(true);
  closeFor(20 * minute);
  leaveItForHome();
  closeFor(15 * minute);
  // Accepting pays on the spot, including the 20 minutes declined before.
  answerAsGuest("t_ui_yes");
  EXPECT_EQ(offeredMinutes(), 20 + 15);
  takeTheOnlyReward();
  beGuest(false);
  closeFor(0);
  waitUntil(isInFight, "the fight, without a reward");
}

TEST_F(TimeAwayTest, WhatAGuestHasLeftForHomeMovesWithHisProgress) {
  // Noted before the move, so that the new home can take over the same account and find its cloud
  // save.
  const std::string account = AccountManager::getInstance()->getUserID();
  beGuest(true);
  closeFor(480 * minute);
  leaveItForHome();
  saveToCloud();
  beGuest(false);
  launch("new home");
  Saved::set("k_gce", account);
  passStoryAndAgreement();
  loadCloudSave();
  EXPECT_EQ(offeredMinutes(), 480);
  enterFight();
  saveToCloud();

  // The old device still has it, too.
  launch();
  // This save was written after the payment, so loading it also removes the 480 minutes that the
  // old device had kept.
  loadCloudSave();
  waitUntil(isInFight, "the fight, without a reward");
}

TEST_F(TimeAwayTest, AShortAbsenceOrOneWithoutTheSwitchLeavesTheStageAlone) {
  const Scene* stage = scene();
  // Twice 9 minutes are more than the 12 that pay elsewhere, yet short absences aren't added up.
  sleepFor(9 * minute);
  run(2);
  sleepFor(9 * minute);
  run(2);
  // Time that passes while the switch is off is lost: turning it on again brings no offer for
  // these 15 minutes.
  UserInfoConfig::getInstance()->setFunction(E_FUNCTION_ACTIVE::OFFLINE, false);
  sleepFor(15 * minute);
  run(2);
  UserInfoConfig::getInstance()->setFunction(E_FUNCTION_ACTIVE::OFFLINE, true);
  EXPECT_EQ(scene(), stage);
  expectNoReward();
}

TEST_F(TimeAwayTest, AGameThatEndsWithThePopupOpenOffersTheRewardAgain) {
  const auto gold = [] { return std::stod(UserInfoMoney::getInstance()->getGold()); };
  sleepFor(15 * minute);
  EXPECT_EQ(offeredMinutes(), 15);
  picture("in the game");
  const double before = gold();
  run(2);
  // The reward was only shown, not confirmed, so it has to survive both a kill and a normal
  // restart, with the gold unchanged.
  killFor(0);
  EXPECT_EQ(offeredMinutes(), 15);
  closeFor(0);
  EXPECT_EQ(offeredMinutes(), 15);
  picture("at the start");
  EXPECT_EQ(gold(), before);

  // Read before the confirmation, while the offer still stands.
  const double reward = std::stod(OfflineRewardManager::getInstance()->getRewardGold());
  press("CONFIRM");
  step();
  // Only one step lies between confirming and the kill. The gold and the end of the offer must
  // both be stored by then, or the reward would be lost or paid twice.
  killFor(0);
  waitUntil(isInFight, "the fight, without a reward");
  EXPECT_GT(reward, 0);
  EXPECT_EQ(gold(), before + reward);
}

TEST_F(TimeAwayTest, TheRewardWaitsForAnOpenPopupAndAbsencesAddUp) {
  const Scene* stage = scene();
  PopupDefault::showNotice("t_ui_notice");
  // Both absences are long enough to pay, so while the popup blocks the offer they are summed: 11
  // and 13 make 24.
  sleepFor(11 * minute);
  run(5);
  sleepFor(13 * minute);
  run(5);
  EXPECT_EQ(scene(), stage);
  closePopup();
  EXPECT_EQ(offeredMinutes(), 24);

  // One more, while the reward of those two is on the screen.
  sleepFor(14 * minute);
  // Confirms the 24 minutes. The 14 that came meanwhile get a popup of their own instead of
  // changing the one on the screen.
  tap("CONFIRM");
  EXPECT_EQ(offeredMinutes(), 14);
  takeTheOnlyReward();
}

TEST_F(TimeAwayTest, TheRewardDoesNotComeBetweenAVideoAndWhatItPaysFor) {
  const Scene* stage = scene();
  // An hour without ads outlasts the 11 minutes of sleep. The loop below never reports a result of
  // a video, so the callback has to come without one.
  CashManager::getInstance()->setAdsfreeTime(Clock::seconds() + 60 * minute);
  PopupLoading::show();
  sleepFor(11 * minute);
  // The game looks for a free moment only now and then, so the gap comes again and again.
  for (int video = 0; video < 20; ++video) {
    PopupLoading::hide();
    // The callback shows the loading popup again. Between hide() and that moment nothing covers
    // the stage, and the reward must not slip in there.
    TovRewardAdsManager::playRewardedAd(UtilsScene::getRunningLayer(), "", PopupLoading::show);
    step();
    step();
    ASSERT_EQ(scene(), stage);
    ASSERT_TRUE(PopupLoading::isShow());
  }
  PopupLoading::hide();
  EXPECT_EQ(offeredMinutes(), 11);
}

}  // namespace
