/*
 * Switches scenes through UtilsScene and checks which layer runs afterwards, when the logo gives
 * way to the intro, and that services start in order and just once. A switch shows at once in
 * UtilsScene, but the scene of the test only follows with the next step().
 */
#include "game/shell/UtilsScene.h"

#include "game/devil/DevilDom.h"
#include "game/pets/equipment/PetEquipScene.h"
#include "game/player/UserInfo.h"
#include "game/shell/start/IntroScene.h"
#include "game/shell/start/SplashScene.h"
#include "game/stage/HelloWorld.h"
#include "tests/support/GameTest.h"

namespace {

class UtilsSceneTest : public GameTest {
 protected:
  // As at the start of the program; the scene of the test lies below.
  void start() {
    UtilsScene::scenePush(UtilsScene::ROOT);
    step();
  }

 public:
  // Public because the tests take the address of these functions through the name of this class,
  // which C++ doesn't allow for protected members.
  template <class T>
  bool runs() const {
    return dynamic_cast<T*>(UtilsScene::getRunningLayer());
  }
};

TEST_F(UtilsSceneTest, TheLogoLeadsToTheIntro) {
  addPicture("Assets/ui_intro/splash.png", 100, 100);
  start();
  step();
  EXPECT_TRUE(runs<SplashScene>());
  // The logo stays for more than 2.4 seconds and is gone by 2.6.
  run(2.4f);
  EXPECT_TRUE(runs<SplashScene>());
  run(0.2f);
  EXPECT_TRUE(runs<IntroScene>());
}

TEST_F(UtilsSceneTest, ServicesStartOnceAndInOrder) {
  addFile("settings.json", "{}");
  start();
  EXPECT_EQ(java.calls.at(0).method, "InitFirebaseAnalytics");
  EXPECT_EQ(java.count("InitAppsFlyer"), 1);
  EXPECT_EQ(java.calls.back().method, "initAds");
  UtilsScene::sceneReplace(UtilsScene::INTRO);
  step();
  // Popping the intro uncovers the root, which leads to the logo a second time. The services must
  // not start again on that way.
  UtilsScene::scenePop();
  step();
  step();
  EXPECT_TRUE(runs<SplashScene>());
  EXPECT_EQ(java.count("initAds"), 1);
}

TEST_F(UtilsSceneTest, EachKindHasItsScreen) {
  const std::pair<UtilsScene::eType, bool (UtilsSceneTest::*)() const> cases[] = {
      {UtilsScene::INTRO, &UtilsSceneTest::runs<IntroScene>},
      {UtilsScene::STAGE, &UtilsSceneTest::runs<HelloWorld>},
      {UtilsScene::DEVIL, &UtilsSceneTest::runs<DevilDom>},
      // The place of the player decides.
      {UtilsScene::MAIN, &UtilsSceneTest::runs<DevilDom>},
      {UtilsScene::PET_EQUIP, &UtilsSceneTest::runs<PetEquipScene>}};
  for (const auto& [type, runsIt] : cases) {
    // Left behind by the old scene. It has to be gone or replaced by the time sceneReplace()
    // returns, since whatever is set then gets called below.
    UserInfo::getInstance()->callbackDrawFloor = [] { FAIL() << "belongs to the old scene"; };
    UtilsScene::sceneReplace(type);
    // Popups that open right now belong to the new scene.
    EXPECT_TRUE((this->*runsIt)()) << type;
    // The switch is still pending here: UtilsScene already names the new scene while the old one
    // is on the screen until step().
    EXPECT_NE(UtilsScene::getRunningScene(), scene());
    if (UserInfo::getInstance()->callbackDrawFloor) UserInfo::getInstance()->callbackDrawFloor();
    step();
    EXPECT_EQ(UtilsScene::getRunningScene(), scene());
  }
}

}  // namespace
