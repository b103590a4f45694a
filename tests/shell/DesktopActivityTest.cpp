/*
 * Runs the game's phone services with the desktop's own answers, which the fixture installs
 * through DesktopActivity::provide(). Requests go out through the same static classes as on a
 * phone, and many of the replies come with a later frame, so tests step or run before they look.
 * Time matters in two ways: a video lasts as long as the game runs, while notifications follow the
 * clock that setTime() moves.
 */
#include "game/shell/platform/DesktopActivity.h"

#include <gmock/gmock.h>

#include "engine/base/Clock.h"
#include "engine/store/Store.h"
#include "game/missions/achievements/PopupNormalAchievement.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/PopupUserNickname.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shell/platform/TovNative.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "tests/support/FakeScreen.h"
#include "tests/support/GameTest.h"

namespace {

class DesktopActivityTest : public GameTest {
 protected:
  DesktopActivityTest() { DesktopActivity::provide(); }
};

TEST_F(DesktopActivityTest, ThePlayerIsAlwaysTheSame) {
  EXPECT_TRUE(TovGooglePlay::IsSignedIn());
  TovGooglePlay::LoginGameCenter();
  step();
  const std::string id = AccountManager::getInstance()->getUserID();
  EXPECT_GT(id.size(), 8u);
  // Drops what the manager remembers, so that the same id can come only from a new login.
  AccountManager::destroyInstance();
  TovGooglePlay::ReLoginGameCenter();
  step();
  EXPECT_EQ(AccountManager::getInstance()->getUserID(), id);
  EXPECT_NE(TovNative::GetDeviceID(), id);
  EXPECT_EQ(TovNative::GetDeviceID(), TovNative::GetDeviceID());
}

TEST_F(DesktopActivityTest, AVideoIsWatchedAfterAMoment) {
  // No reply has come as long as this is -1. The video is still running after one second and has
  // ended after two.
  int result = -1;
  TovGoogleRewardAds::ShowGoogleRewardedVideo(scene(), [&](ADS_RESULT it) { result = static_cast<int>(it); });
  run(1);
  EXPECT_EQ(result, -1);
  run(1);
  EXPECT_EQ(result, 0);
}

TEST_F(DesktopActivityTest, AClockThatIsSetBackDoesNotHoldUpAVideo) {
  bool hasEnded = false;
  TovGoogleRewardAds::ShowGoogleRewardedVideo(scene(), [&](ADS_RESULT) { hasEnded = true; });
  // Moves the clock far back in the middle of the video. It must still end within two seconds of
  // running, so its length can't depend on that clock.
  setTime(1000);
  run(2);
  EXPECT_TRUE(hasEnded);
}

TEST_F(DesktopActivityTest, ANotificationIsShownWhenItIsDueAndNobodySeesTheGame) {
  FakeScreen window;
  TovNative::SendLocalNotification(1, 60, "while he looks", "text");
  // Number 2 is sent twice and the later one replaces the earlier, so "old" must not appear at 70.
  // Number 3 is cancelled before its time at 80.
  TovNative::SendLocalNotification(2, 70, "old", "text");
  TovNative::SendLocalNotification(2, 90, "new", "text");
  TovNative::SendLocalNotification(3, 80, "taken back", "text");
  TovNative::CancelLocalNotification(3);
  const auto pass = [this](int seconds) {
    setTime(Clock::seconds() + seconds);
    step();
  };
  // The first is due at 60 while the window is still seen. It is dropped, not kept for later.
  pass(60);
  window.seen = false;
  // 60 + 29 = 89, a second before "new" is due. The next second brings it, and the 100 after that
  // must not show it again.
  pass(29);
  EXPECT_THAT(window.notifications, testing::IsEmpty());
  pass(1);
  pass(100);
  EXPECT_THAT(window.notifications, testing::ElementsAre("new"));
}

// Without a store of its own the phone shows no review, and the game opens the rating page.
TEST_F(DesktopActivityTest, TheServicesAnswer) {
  bool ready = false;
  auto review = TovGooglePlay::RESULT(0);
  TovGoogleRewardAds::InitAds([&] { ready = true; });
  TovGooglePlay::InAppReview([&](TovGooglePlay::RESULT result) { review = result; });
  TovNative::GetAdsID();
  step();
  EXPECT_TRUE(ready);
  EXPECT_EQ(review, TovGooglePlay::RESULT::NOT_SHOWN);
  EXPECT_EQ(http.open(), 1u);
  EXPECT_NE(TovNative::GetGameVersion(), "0");
  addFile("values.txt", R"({"a": 5})");
  TovRemoteConfig::InitRemoteConfigAndLoadDefaultData("values.txt");
  EXPECT_EQ(TovRemoteConfig::GetRemoteValueInt("a"), 5);
}

TEST_F(DesktopActivityTest, TheGamesOwnScreensTakeThePlaceOfTheServices) {
  // The screens of achievements and ranking belong to a running game, so a player has to be ready
  // before they open.
  readyToPlay();
  TovGooglePlay::ShowAchievements();
  EXPECT_TRUE(UtilsScene::findChild<PopupNormalAchievement>());
  TovGooglePlay::ShowLeaderBoardAll();
  EXPECT_TRUE(UtilsScene::findChild<PopupUserNickname>()) << "A place in the ranking needs a name";
}

}  // namespace
