/*
 * Plays the ad popups and the flying reward box through their buttons, while the test itself
 * decides how each video ends. A tap on an ad button may put a showRewardedAd call on the fake
 * Java side, endVideo() feeds the outcome back through TovGoogleRewardAds, and the popup's
 * callback then writes into results. Whether something was paid is read from results and from the
 * recorded LogEvent calls, and whether a video was charged to the player from the cooldown in
 * AdsErrorManager. RandomBoxTest builds on the same fixture, puts the box on the scene and adds
 * helpers that wait for, catch and count boxes.
 */
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/core/tables/E_TABLE.h"
#include "game/events/attendance/InfoAttend.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsInterstitial.h"
#include "game/shell/ads/PopupAdsTovGames.h"
#include "game/shell/ads/PopupAdsWatch.h"
#include "game/shell/ads/PopupAdsWatchDouble.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/ads/UIRandomBox.h"
#include "game/shop/CashManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class AdPopupsTest : public GameTest {
 protected:
  void SetUp() override {
    readyToPlay();
    // The test says how a video ends.
    java.answers["showRewardedAd"] = Value();
  }
  void tap(const std::string& name) {
    press(name);
    run(0.15f);
  }
  // Takes the place of the ad service's reply. The 0.15 s afterwards give the popups time to react
  // before the test looks at them.
  void endVideo(ADS_RESULT result) {
    TovGoogleRewardAds::CBReceiveAdsReward(result);
    run(0.15f);
  }
  template <class Popup>
  static bool isOpen() {
    return UtilsScene::findChild<Popup>();
  }
  // Counts the recorded LogEvent calls by their first argument. The third argument is compared
  // only when a value is given, so an empty value counts the event whatever it carries.
  int logged(const std::string& event, const std::string& value = "") const {
    return static_cast<int>(std::count_if(java.calls.begin(), java.calls.end(), [&](const Java::Call& call) {
      return call.method == "LogEvent" && call.arguments[0].toText() == event &&
             (value.empty() || call.arguments[2].toText() == value);
    }));
  }
  static int cooldown() { return AdsErrorManager::getInstance()->getAdsCooldown(); }

  // The callback hands over the kind that was paid, so an entry in results means a reward, and an
  // empty list means that nothing was paid.
  void showInterstitial(int kind) {
    auto* popup = PopupAdsInterstitial::create(kind);
    popup->setCallbackResult([this](int paid) { results.push_back(paid); });
    popup->show();
  }

  std::vector<int> results;
};

TEST_F(AdPopupsTest, AnOfferShowsItsCountAndOnlyAsks) {
  struct Case {
    int kind, count;
    const char *text, *button;
  };
  for (const Case c :
       {Case{2, 300, "5 min", "NO_AD"}, {15, 5, "5", "AD"}, {13, 0, "0", "AD"}, {32, 7, "7", "AD"}}) {
    auto* popup = PopupAdsWatch::create(E_ADS_WATCH(c.kind), c.count);
    popup->setCallbackResult([this, c] { results.push_back(c.kind); });
    popup->show();
    run(0.5f);
    // The count is shown in the form that suits the kind: 300 for kind 2 becomes "5 min", as 300 /
    // 60 = 5. A count of 0 is not written at all, and kind 32 shows no number even for 7.
    EXPECT_EQ(shows(c.text), c.count != 0 && c.kind != 32) << c.kind;
    if (c.kind == 2) picture("buff");
    tap(c.button);
    EXPECT_FALSE(isOpen<PopupAdsWatch>());
  }
  // Kind 2 was declined with NO_AD, so its callback stays silent and its number is missing here.
  EXPECT_EQ(results, (std::vector{15, 13, 32}));
  // The popup just passes the wish on through its callback. Starting the video is left to whoever
  // opened it.
  EXPECT_EQ(java.count("showRewardedAd"), 0);
  // A picture that is missing fails the test.
  for (int kind = 1; kind <= 31; ++kind) PopupAdsWatch::create(E_ADS_WATCH(kind), 1);
}

TEST_F(AdPopupsTest, EachGiftOfTheCalendarHasAPicture) {
  // Each reward of the monthly calendar must lead to a kind other than the zero value. The index
  // of the reward is printed for the day that breaks this.
  for (const InfoAttend* day : InfoAttend::readAll(E_TABLE::ATTENDANCE_MONTHLY_SEASON, "month"))
    EXPECT_NE(PopupAdsWatch::kindOf(day->getReward()), E_ADS_WATCH{}) << day->getReward()->getIdx();
}

TEST_F(AdPopupsTest, ARewardIsTakenOnceOrTwiceOrLeft) {
  for (const char* button : {"CLOSE", "NO_AD", "AD"}) {
    auto* popup = PopupAdsWatchDouble::create(E_ADS_WATCH::GEM);
    popup->setCallbackResult([this](bool withAd) { results.push_back(withAd); });
    popup->show();
    run(0.5f);
    picture("open");
    tap(button);
    EXPECT_FALSE(isOpen<PopupAdsWatchDouble>());
  }
  // Three buttons give two results: CLOSE leaves without a callback, NO_AD reports false (0) and
  // AD reports true (1).
  EXPECT_EQ(results, (std::vector{0, 1}));
}

TEST_F(AdPopupsTest, TheCountdownStartsTheVideoAndAFailureLetsThePlayerTryAgain) {
  // The countdown of the popup follows this wait. At 6.5 s it stands at 0 and no video has been
  // asked for yet; a second later the test lets the video fail.
  AdsErrorManager::getInstance()->setAdsCooldown(5, false);
  showInterstitial(3);
  run(6.5f);
  EXPECT_TRUE(shows("0"));
  picture("counted");
  EXPECT_EQ(java.count("showRewardedAd"), 0);
  run(1);
  endVideo(ADS_RESULT::FAILED);
  closePopup();
  // Ten seconds would be enough for a second countdown of five. The number of requests stays at 1,
  // so after a failure the next video needs a tap.
  run(10);
  EXPECT_EQ(java.count("showRewardedAd"), 1);

  tap("AD");
  endVideo(ADS_RESULT::WATCHED);
  EXPECT_EQ(results, std::vector{3});
  // N goes with a reward that was earned by a video. The test of the random box without ads finds
  // Y in the same place of its own event.
  EXPECT_EQ(logged("m_ads_slot_exped_jump", "N"), 1);
  EXPECT_EQ(cooldown(), 30);
  EXPECT_FALSE(isOpen<PopupAdsInterstitial>());
}

TEST_F(AdPopupsTest, WhoBoughtTheAdsAwayGetsTheExtraAtOnce) {
  CashManager::getInstance()->setAdsfreeTime(UtilsDate::getTime() + 100);
  showInterstitial(1);
  tap("AD");
  EXPECT_EQ(results, std::vector{1});
  EXPECT_EQ(java.count("showRewardedAd"), 0);
  // No video was watched, so no wait begins either.
  EXPECT_EQ(cooldown(), 0);
}

TEST_F(AdPopupsTest, OurOwnPosterStandsInForAVideoAndPaysOnlyAtItsEnd) {
  showInterstitial(2);
  // The video service has nothing to show, so the poster must open and the loading cover must be
  // gone. ASSERT_TRUE leaves just this lambda when it fails, not the whole test.
  const auto askInVain = [this] {
    tap("AD");
    endVideo(ADS_RESULT::NONE_AVAILABLE);
    ASSERT_TRUE(isOpen<PopupAdsTovGames>());
    EXPECT_FALSE(PopupLoading::isShow());
  };
  askInVain();
  // After 10 s the poster is still counting, so CLOSE brings up a question. Confirming it returns
  // to the poster, where CLOSE can be tapped again, and the second answer, t_ui_off, gives up the
  // reward.
  run(10);
  picture("counting");
  tap("ADS_LINK");
  tap("CLOSE");
  picture("question");
  pressText(ui::text("t_ui_confirm"));
  run(0.15f);
  tap("CLOSE");
  pressText(ui::text("t_ui_off"));
  run(0.15f);
  EXPECT_FALSE(isOpen<PopupAdsTovGames>());
  EXPECT_TRUE(results.empty());

  askInVain();
  // By 16.1 s the poster has run to its end. CLOSE then asks nothing and pays kind 2.
  run(16.1f);
  picture("ready");
  tap("CLOSE");
  EXPECT_EQ(results, std::vector{2});
  EXPECT_EQ(logged("m_ad_load", "exped_plus"), 2);
}

// --- The random box -------------------------------------------------------------------------------

class RandomBoxTest : public AdPopupsTest {
 protected:
  void SetUp() override {
    // The base has to make the game ready first, because the box is put on the scene that it
    // prepares.
    AdPopupsTest::SetUp();
    ui::put(scene(), UIRandomBox::create({750, 700}, normal), {375, 984});
  }
  // Whole seconds until the next box flies.
  int waitForBox() {
    int seconds = 0;
    // Gives 0 if a box is already there. The limit of 300 keeps the test from hanging when no box
    // comes; the result is then 300 and fails the comparisons.
    for (; !find("RANDOM_BOX") && seconds < 300; ++seconds) step(1);
    return seconds;
  }
  void catchBox() {
    step(3);
    tap("RANDOM_BOX");
  }
  // Takes boxes until one wants a video.
  void catchAdBox() {
    // The count is stored before each catch, so when the loop ends, paid holds the boxes paid
    // before the last one. If the last one asked for a video, an unchanged count proves that it
    // has not paid yet.
    for (int box = 0; box < 60 && !isOpen<PopupAdsWatch>(); ++box) {
      paid = logged("z_newbie_box_pop");
      waitForBox();
      catchBox();
    }
  }
  // A play time of 1200 puts the player past the newcomer's stage, in which all boxes are free.
  static void playLong() { DataManager::setHistoryData(E_HISTORY_DATA::PLAY_TIME, 1200); }

  int paid = 0;
};

TEST_F(RandomBoxTest, ThePauseDependsOnWhatBecameOfTheLastBox) {
  EXPECT_EQ(waitForBox(), 121);
  // Nobody taps, and after 15.1 s the box has flown away. A missed box is followed by about the
  // same pause as at the start.
  run(15.1f);
  EXPECT_NEAR(waitForBox(), 120, 1) << "after a missed one";
  for (int box = 1; box <= 12; ++box) {
    const bool climbs = box % 2 == 0;
    if (climbs) UserInfo::getInstance()->setFloor(normal, box, true);
    catchBox();
    EXPECT_EQ(logged("z_newbie_box_pop"), box) << "a newcomer's boxes are all free";
    // A higher floor since the last box shortens the pause. With a climb it lies between 119 and
    // 181 s (150 ± 31), without one between 179 and 241 s (210 ± 31).
    EXPECT_NEAR(waitForBox(), climbs ? 150 : 210, 31);
  }
  EXPECT_EQ(cooldown(), 0);
}

TEST_F(RandomBoxTest, AnAdBoxPaysOnlyAfterItsVideo) {
  playLong();
  catchAdBox();
  tap("NO_AD");
  EXPECT_EQ(logged("z_newbie_box_pop"), paid);

  catchAdBox();
  tap("AD");
  endVideo(ADS_RESULT::FAILED);
  closePopup();
  EXPECT_EQ(logged("z_newbie_box_pop"), paid);

  catchAdBox();
  tap("AD");
  endVideo(ADS_RESULT::WATCHED);
  EXPECT_EQ(logged("z_newbie_box_pop"), paid + 1);
  EXPECT_TRUE(isOpen<PopupToastItems>());
  EXPECT_EQ(cooldown(), 30);
}

TEST_F(RandomBoxTest, WithoutAdsEveryBoxPaysAtOnce) {
  playLong();
  // A whole day is needed because the loop can take 60 × (300 + 3) s, roughly five hours, and the
  // free time must outlast it.
  CashManager::getInstance()->setAdsfreeTime(UtilsDate::getTime() + 24 * 3600);
  catchAdBox();
  // No popup opens, so catchAdBox() never finds its reason to stop and goes through all 60 boxes,
  // each paid and logged with Y.
  EXPECT_EQ(logged("m_ads_slot_mailbox", "Y"), 60);
  EXPECT_EQ(cooldown(), 0);
}

TEST_F(RandomBoxTest, TheRollChoosesThePrize) {
  UserInfo::getInstance()->setFloor(normal, 300, true);
  // Two prizes are parts of what a revival at floor 300 brings: a tenth in a free box and one and
  // a half times as much in an ad box. With 1000 that would be 100 and 1500, in whole numbers.
  const int revival = TovUtils::toInt(GameData::getInstance()->GetPrestigeKey(normal, 300));
  struct Case {
    bool adBox;
    int roll;
    std::string items;
  };
  // The rolls 50 and 51 lie on both sides of a border between two prizes. The same kind of roll
  // means something else in a free box than in an ad box, so each has its own rows.
  const Case cases[] = {
      {false, 50, "1x750 "}, {false, 51, "2x" + std::to_string(revival / 10) + " "},
      {false, 90, "19x60 "}, {false, 95, "35x50 36x50 37x50 "},
      {true, 5, "8x50 "},    {true, 60, "2x" + std::to_string(revival * 3 / 2) + " "},
      {true, 66, "47x300 "}, {true, 100, "38x15 39x15 40x15 41x15 42x15 "},
  };
  for (const Case& c : cases) {
    std::string items;
    // Writes each prize as index, x and count with a space behind it, which is why the expected
    // texts end in a space.
    for (const InfoItems* item : UIRandomBox::rewardOf(normal, c.adBox, c.roll))
      items += std::to_string(item->getIdx()) + "x" + item->getCount() + " ";
    EXPECT_EQ(items, c.items);
  }
}

}  // namespace
