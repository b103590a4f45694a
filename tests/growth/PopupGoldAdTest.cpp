/*
 * Shows the offer of gold for a video and ends the video by calling the reward callback directly,
 * as the ads would. The popup must be gone after either result, but only a watched video pays.
 */
#include "game/growth/quests/PopupGoldAd.h"

#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/ads/ADS_RESULT.h"
#include "game/shell/ads/AdSlots.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

class PopupGoldAdTest : public GameTest {
 protected:
  void SetUp() override {
    useGamePackage();
    UserInfo::getInstance()->setCurrentPlace(E_PLACE::NORMAL);
    PopupGoldAd::create()->show();
  }

  void endVideo(ADS_RESULT result) {
    TovGoogleRewardAds::CBReceiveAdsReward(result);
    run(0.1f);
    EXPECT_FALSE(find<PopupGoldAd>(DelegatePopup::popupTag));
  }
  static std::string gold() { return UserInfoMoney::getInstance()->getGold(); }
};

TEST_F(PopupGoldAdTest, TheVideoStartsByItselfAndBringsGold) {
  // The offer has a wait of its own, so that of the other videos doesn't count.
  AdsErrorManager::getInstance()->setAdsCooldown(20, false);
  // The countdown ends between 5.3 and 6.3 seconds.
  run(5.3f);
  picture("offer");
  EXPECT_EQ(java.count("showRewardedAd"), 0);
  run(1);
  EXPECT_EQ(java.count("showRewardedAd"), 1);
  endVideo(ADS_RESULT::WATCHED);
  // A new player owns "100", so more than three digits mean that gold was added.
  EXPECT_GT(gold().size(), 3u);
  EXPECT_GT(UserInfo::getInstance()->getAdsTime(adSlot::goldForQuest), 0);
}

TEST_F(PopupGoldAdTest, NoGoldForAVideoThatFailed) {
  run(0.3f);
  // Pressed long before the countdown would start the video.
  press("WATCH");
  endVideo(ADS_RESULT::FAILED);
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_EQ(gold(), "100");
}

}  // namespace
