/*
 * Checks how the application fits its design to the window and what it does when the player leaves
 * and comes back. play() builds a root scene and enters a screen, and leaveFor() then goes to the
 * background, moves the clock and returns, which either resumes the game or leads back to the
 * splash screen. The decision needs the server's time, so play() sets it last. The rest follows
 * from these two moves: what a restart has to stop, when leaving saves, and which notification is
 * ordered or withdrawn.
 */
#include "game/shell/GameApplication.h"

#include "engine/app/Jobs.h"
#include "engine/app/View.h"
#include "engine/store/Store.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/save/DataManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/start/RootScene.h"
#include "game/shell/start/SplashScene.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

constexpr int64_t noon = 1700049600;

class GameApplicationTest : public GameTest {
 protected:
  // A game that runs on the root scene, as it does after the start.
  void play(UtilsScene::eType screen) {
    Scene* root = Scene::create();
    Scenes::replace(root);
    root->add(RootScene::create(), 0, UtilsScene::layerTag);
    step();
    if (screen != UtilsScene::SPLASH) UtilsScene::sceneReplace(screen);
    run(0.5f);
    UtilsDate::setTimeServer(noon);
  }
  // The seconds are counted from noon, not from the present time, so a test must have set the
  // clock to noon for them to be the length of the absence. The two steps let the restart take
  // place before anyone asks for it.
  void leaveFor(int64_t seconds) {
    application.onBackground();
    setTime(noon + seconds);
    application.onForeground();
    step();
    step();
  }
  static bool hasRestarted() { return dynamic_cast<SplashScene*>(UtilsScene::getRunningLayer()); }

  GameApplication application;
};

TEST_F(GameApplicationTest, TheDesignTakesTheShapeOfTheWindow) {
  struct Case {
    Size window;
    Size design;
  };
  // A window narrower than 750:1334 keeps the width of 750 and grows in height: 750 × 844 / 390 =
  // 1623.08. A wider one keeps the height of 1334 and rounds the width up: 1334 × 1080 / 1920 =
  // 750.4 gives 751. Both ways have an end, at 1001 in width and at 1833.3 in height, which the
  // last two windows reach.
  const Case cases[] = {{{750, 1334}, {750, 1334}},     {{390, 844}, {750, 1623.077f}},
                        {{1536, 2048}, {1001, 1334}},   {{1080, 1920}, {751, 1334}},
                        {{1081, 2000}, {750, 1387.6f}}, {{1600, 900}, {1001, 1334}},
                        {{300, 2000}, {750, 1833.3f}}};
  for (const auto& [window, design] : cases) {
    View::setFrameSize(window);
    UtilsScene::sceneReplace(UtilsScene::INTRO);
    EXPECT_FLOAT_EQ(View::designSize().width, design.width) << window.width;
    EXPECT_NEAR(View::designSize().height, design.height, 0.1f) << window.width;
  }
}

TEST_F(GameApplicationTest, WhoWasAwayForTwentyMinutesStartsAnew) {
  // Twenty minutes are enough, one second less is not. A clock that went back counts by its
  // distance too: 19 minutes are tolerated and 25 are not.
  for (const auto& [seconds, restarts] :
       {std::pair(19 * 60 + 59, false), {20 * 60, true}, {-19 * 60, false}, {-25 * 60, true}}) {
    setTime(noon);
    play(UtilsScene::INTRO);
    leaveFor(seconds);
    EXPECT_EQ(hasRestarted(), restarts) << seconds;
  }
  // Without the server's time nobody can tell.
  play(UtilsScene::INTRO);
  UtilsDate::setTimeServer(0);
  leaveFor(90 * 60);
  EXPECT_FALSE(hasRestarted());
}

TEST_F(GameApplicationTest, NothingOfTheOldGameComesIntoTheNewOne) {
  play(UtilsScene::STAGE);
  PopupDefault::showNotice("t_ui_notice");
  // Loading is asked for twice, so a single hide would leave it open. The restart must remove it
  // altogether.
  PopupLoading::show();
  PopupLoading::show();
  // Stands in for each callback of the old game: a request, a video, a timer and a job. If one of
  // them is still called after the restart, the test fails.
  const auto fail = [](auto...) { FAIL() << "The old game goes on"; };
  TovHttpNew(HttpRequest::Type::GET, "/ask").send(fail);
  TovGoogleRewardAds::ShowGoogleRewardedVideo(scene(), fail);
  scene()->startTimer("old", fail, 0);
  Jobs::start(
      [] {
        while (Jobs::breathe()) std::this_thread::yield();
      },
      fail);
  Engine::pause();
  const int bannersHidden = java.count("hideBannerView");

  leaveFor(20 * 60);
  EXPECT_FALSE(Engine::isPaused());
  EXPECT_EQ(Jobs::running(), 0);
  EXPECT_TRUE(hasRestarted());
  // The reply and the end of the video arrive after the restart, when nobody may be listening for
  // them.
  http.answer("{}");
  TovGoogleRewardAds::CBReceiveAdsReward(ADS_RESULT::WATCHED);
  step();
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_EQ(java.count("hideBannerView"), bannersHidden + 1);
}

TEST_F(GameApplicationTest, OnlyTheStagesSaveOnTheWay) {
  for (const auto& [screen, saves] : {std::pair(UtilsScene::PET_EQUIP, false), {UtilsScene::STAGE, true}}) {
    play(screen);
    UserInfo::getInstance()->setQuestTime(E_PLACE::NORMAL, 2, 77, false);
    // A save is seen by new keys in the store, so the change just made gives it something to
    // write. The pet screen leaves the keys as they are, the stage doesn't.
    const std::vector<std::string> before = Store::keys();
    application.onBackground();
    EXPECT_EQ(Store::keys() != before, saves);
    application.onForeground();
  }
}

TEST_F(GameApplicationTest, ANotificationCallsThePlayerBack) {
  auto* config = UserInfoConfig::getInstance();
  // With this setting off, neither leaving nor returning touches the notifications.
  config->setFunction(E_FUNCTION_ACTIVE::OFFLINE, false);
  application.onForeground();
  EXPECT_EQ(java.count("deleteNotification"), 0);
  application.onBackground();
  EXPECT_EQ(java.count("SendLocalNotifiaction"), 0);
  application.onForeground();
  config->setFunction(E_FUNCTION_ACTIVE::OFFLINE, true);
  leaveFor(0);
  EXPECT_EQ(java.count("SendLocalNotifiaction"), 0) << "Before the texts are read it would be blank";
  useGamePackage();
  application.onBackground();
  EXPECT_FALSE(Engine::isLoopRunning());
  EXPECT_EQ(java.last("SendLocalNotifiaction").at(0).toInt(), 1000);
  // The notification is due after 8 × 3600 = 28800 s. It is withdrawn by the same number, 1000,
  // when the player returns.
  EXPECT_EQ(java.last("SendLocalNotifiaction").at(3).toInt(), 8 * 60 * 60);
  application.onForeground();
  EXPECT_TRUE(Engine::isLoopRunning());
  EXPECT_EQ(java.last("deleteNotification").at(0).toInt(), 1000);
}

TEST_F(GameApplicationTest, OnlyOneIsThere) {
  GameApplication::start();
  // The second start() must not create another application: a single end() is enough to leave
  // none.
  GameApplication::start();
  EXPECT_TRUE(Application::current());
  GameApplication::end();
  EXPECT_FALSE(Application::current());
}

}  // namespace
