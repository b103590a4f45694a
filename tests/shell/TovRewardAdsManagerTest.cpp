/*
 * Plays the part of the ad service: a test asks for a video, end() reports how it went, and the
 * rewards, the loading popup and the cooldown show what the game made of it. At most one request
 * waits for a result, and that result uses it up. The last test leaves videos aside and checks
 * which view counts are logged.
 */
#include "game/shell/ads/TovRewardAdsManager.h"

#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

class TovRewardAdsManagerTest : public GameTest {
 protected:
  // Counts in the fixture, so a second payment for the same video would show.
  void ask(Node* screen) {
    TovRewardAdsManager::playRewardedAd(screen, "mailbox", [this] { ++rewards; });
  }
  void end(ADS_RESULT result) {
    TovGoogleRewardAds::CBReceiveAdsReward(result);
    step();
  }

  int rewards = 0;
};

TEST_F(TovRewardAdsManagerTest, AWatchedAdPaysOnceAndStartsTheWait) {
  setTable(E_TABLE::PARAMETER, R"([{"key": "ads_play_cooldown", "value_integer": 30}])");
  ask(scene());
  EXPECT_TRUE(PopupLoading::isShow());
  end(ADS_RESULT::WATCHED);
  EXPECT_FALSE(PopupLoading::isShow());
  // A repeated result finds nobody waiting, so it neither pays nor fails.
  end(ADS_RESULT::WATCHED);
  EXPECT_EQ(rewards, 1);
  EXPECT_EQ(AdsErrorManager::getInstance()->getAdsCooldown(), 30);
  EXPECT_EQ(java.last("LogEvent").at(0).toText(), "m_ads_slot_mailbox");
  EXPECT_EQ(java.last("LogEvent").at(2).toText(), "N");
}

TEST_F(TovRewardAdsManagerTest, WithoutAVideoThereIsNoReward) {
  // Anything but WATCHED, even a number like 99, ends in a notice. It is hidden at the end of a
  // round so that the next one can't pass on an old popup.
  for (const int result : {1, 2, 99}) {
    ask(scene());
    end(ADS_RESULT(result));
    EXPECT_TRUE(UtilsScene::findChild<PopupDefault>()) << result;
    EXPECT_FALSE(PopupLoading::isShow());
    UtilsScene::findChild<PopupDefault>()->hide();
  }
  EXPECT_EQ(rewards, 0);
  EXPECT_EQ(AdsErrorManager::getInstance()->getAdsCooldown(), 0);
}

TEST_F(TovRewardAdsManagerTest, AScreenThatHasClosedGetsNoReward) {
  Node* screen = Node::create();
  scene()->add(screen);
  ask(screen);
  // The screen goes while its video is still running. The result must not call back into it, yet
  // the loading popup has to close.
  screen->removeFromParent();
  step();
  end(ADS_RESULT::WATCHED);
  EXPECT_EQ(rewards, 0);
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(TovRewardAdsManagerTest, AResultIsForTheLastOneWhoAsked) {
  std::string heard;
  // Hides the fixture's ask() and goes straight to the ad service, so that the waiting callback is
  // tested alone. The second request replaces the first, and one without a node is never called.
  const auto ask = [&](Node* node, const char* name) {
    TovGoogleRewardAds::ShowGoogleRewardedVideo(node, [&heard, name](ADS_RESULT) { heard += name; });
  };
  ask(scene(), "first");
  ask(scene(), "second");
  end(ADS_RESULT::WATCHED);
  end(ADS_RESULT::WATCHED);
  ask(nullptr, "nobody");
  end(ADS_RESULT::WATCHED);
  EXPECT_EQ(heard, "second");
}

TEST_F(TovRewardAdsManagerTest, SomeCountsAreMilestones) {
  // Calls 61 times, for the counts 1 to 61.
  for (int i = 0; i <= 60; ++i) TovRewardAdsManager::setHistoryData("", true);
  std::vector<std::string> events;
  for (const Java::Call& call : java.calls) {
    // Cuts off the first 12 characters of the event's name, which leaves the count.
    if (call.method == "LogEvent") events.push_back(call.arguments.at(0).toText().substr(12));
  }
  // The first five, then every fifth up to 50. 55 and 60 are counted but no longer logged.
  EXPECT_EQ(events, (std::vector<std::string>{"1", "2", "3", "4", "5", "10", "15", "20", "25", "30", "35",
                                              "40", "45", "50"}));
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::VIDEO_COUNT), 61);
}

}  // namespace
