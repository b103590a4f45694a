/*
 * Checks the wait between videos, the counter that shows it and the list of ads whose reward is
 * still unconfirmed. The wait belongs to the manager and goes on when the counter has no scene to
 * sit on, while the counter moves to the running scene with the next frame. The error list
 * outlives the manager itself, which the tests prove by destroying all singletons and asking
 * again.
 */
#include "game/shell/ads/AdsErrorManager.h"

#include "game/core/SingletonRegistry.h"
#include "game/core/tables/ParameterManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/UIAdsCooldown.h"
#include "game/ui/popups/PopupDefault.h"
#include "tests/support/GameTest.h"

namespace {

constexpr auto prison = E_ADS_INTERSTITIAL_TYPE::PRISON_PLUS;
constexpr auto jump = E_ADS_INTERSTITIAL_TYPE::EXPEDITION_JUMP;
constexpr auto none = E_ADS_INTERSTITIAL_TYPE::NONE;
constexpr int64_t day = 24 * 60 * 60;

class AdsErrorManagerTest : public GameTest {
 protected:
  static AdsErrorManager& ads() { return *AdsErrorManager::getInstance(); }
};

TEST_F(AdsErrorManagerTest, TheWaitRunsDownToZero) {
  setTable(E_TABLE::PARAMETER, R"([{"key": "ads_play_cooldown", "value_integer": 3}])");
  // fullCooldown takes its length from the parameter ads_play_cooldown, here 3, instead of being a
  // length itself.
  ads().setAdsCooldown(AdsErrorManager::fullCooldown, false);
  // The second 0 shows that counting down once more does not push the wait below zero.
  for (const int left : {3, 2, 1, 0, 0}) {
    EXPECT_EQ(ads().getAdsCooldown(), left);
    ads().addAdsCooldown();
  }
}

TEST_F(AdsErrorManagerTest, TheCounterFollowsThePlayer) {
  UtilsScene::sceneReplace(UtilsScene::STAGE);
  run(0.5f);
  UIAdsCooldown* counter = ads().getUiAdsCooldown();
  ads().setAdsCooldown(30, true);
  EXPECT_EQ(counter->parent(), scene());
  // On the stage the counter is attached but hidden as long as no popup is open. The same call
  // shows it once there is one.
  EXPECT_FALSE(counter->isVisible());
  // The player has watched a video in a popup.
  PopupDefault::showNotice("t_ui_error_30");
  ads().setAdsCooldown(30, true);
  EXPECT_TRUE(counter->isVisible());

  UtilsScene::sceneReplace(UtilsScene::DEVIL);
  // Right after the change of scene the counter is off. It takes a frame until it is moved to the
  // new one.
  EXPECT_FALSE(counter->isActiveUI());
  step();
  EXPECT_EQ(counter->parent(), scene());

  UtilsScene::sceneReplace(UtilsScene::PET_EQUIP);
  step();
  // This screen has no place for the counter, yet the wait itself is kept.
  EXPECT_FALSE(counter->parent());
  EXPECT_EQ(ads().getAdsCooldown(), 30);
}

TEST_F(AdsErrorManagerTest, TheCounterGoesWithTheWait) {
  UtilsScene::sceneReplace(UtilsScene::DEVIL);
  step();
  ads().setAdsCooldown(2, true);
  run(1.1f);
  EXPECT_TRUE(ads().getUiAdsCooldown()->isActiveUI());
  run(2.1f);
  EXPECT_FALSE(ads().getUiAdsCooldown()->isActiveUI());
}

TEST_F(AdsErrorManagerTest, UnconfirmedAdsAreKeptUntilTheNextDay) {
  constexpr int64_t noon = 1700049600;
  // The next getInstance() after this builds a new manager, so whatever it knows must have been
  // stored.
  const auto restart = [] { SingletonRegistry::destroyAll(true); };
  ads().addAdsInterstitialErrorType(prison, noon);
  ads().addAdsInterstitialErrorType(jump, noon);
  // The same type a second time changes nothing: the list keeps one entry with the first time,
  // noon and not noon + 5.
  ads().addAdsInterstitialErrorType(prison, noon + 5);
  restart();
  EXPECT_EQ(ads().getListAdsInterstitialError(), (AdsErrorManager::Errors{{prison, noon}, {jump, noon}}));
  ads().removeAdsInterstitialErrorType(jump);
  restart();
  EXPECT_EQ(ads().getAdsInterstitialErrorType(jump), none);
  EXPECT_EQ(ads().getAdsInterstitialErrorType(prison), prison);

  // Days count by their number in the month.
  setTime(noon + 30 * day);
  // The month of this noon has 30 days, so 30 days later it is again the 15th and the entry still
  // counts as today's. One day more makes it the 16th, and the entry expires.
  EXPECT_TRUE(ads().isErrorAdsInterstitial(prison));
  setTime(noon + 31 * day);
  EXPECT_FALSE(ads().isErrorAdsInterstitial(prison));
}

}  // namespace
