/*
 * Covers what each game screen inherits: the way of the back key through open popups, closing
 * popups together, sparkles under the finger and the lock after a long time without input. The
 * fixture puts a small screen of its own on the scene, which counts the back keys that reach it.
 * Popups are looked up by name, so a test sees which ones are left after a key or a call.
 */
#include "game/shell/BaseGameScene.h"

#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "game/player/UserInfoConfig.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/UITouchEffect.h"
#include "game/ui/hud/PopupQuit.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

class BaseGameSceneTest : public GameTest {
 protected:
  BaseGameSceneTest() {
    _screen = make<Screen>();
    // The layer tag lets UtilsScene find this screen as the running layer, and the step lets it
    // start before the test begins.
    scene()->add(_screen, 0, UtilsScene::layerTag);
    step();
  }

  // The two flags are independent: the first lets the back key close the popup, the second lets
  // hidePopupAll() do so.
  DelegatePopup* show(const std::string& name, bool hidesOnBackKey, bool hidesWithAll) {
    auto* popup = make<DelegatePopup>(DelegatePopupType::FRAMELESS);
    popup->setName(name);
    popup->setHideBackKey(hidesOnBackKey);
    popup->setHideAll(hidesWithAll);
    popup->show();
    return popup;
  }
  // Whether the screen may use the key itself.
  bool backKey() {
    const int before = _screen->keys;
    pressBack();
    return _screen->keys > before;
  }

 private:
  struct Screen : BaseGameScene {
    // The count is never 0 after the increment, so the result is true and the key counts as used.
    bool onKeyRelease(KeyCode, Event*) override { return ++keys; }
    int keys = 0;
  };
  Screen* _screen;
};

TEST_F(BaseGameSceneTest, TheBackKeyClosesOnePopupAtATime) {
  EXPECT_TRUE(backKey());
  show("below", true, true);
  show("stays", false, true);
  // The top popup refuses the key but still swallows it. Neither the popup below nor the screen
  // gets it.
  EXPECT_FALSE(backKey());
  EXPECT_TRUE(find("below") && find("stays"));
  find("stays")->removeFromParent();

  PopupLoading::show();
  // While the loading cover is up the key does nothing, so "below" survives this press and closes
  // with the next.
  pressBack();
  EXPECT_TRUE(find("below"));
  PopupLoading::hide(true);
  EXPECT_TRUE(BaseGameScene::isPopupShow());
  pressBack();
  EXPECT_FALSE(find("below"));
  EXPECT_FALSE(BaseGameScene::isPopupShow());
}

TEST_F(BaseGameSceneTest, TheMainStageAsksBeforeItEnds) {
  UtilsScene::sceneReplace(UtilsScene::STAGE);
  run(0.5f);
  pressBack();
  EXPECT_TRUE(UtilsScene::findChild<PopupQuit>());
}

TEST_F(BaseGameSceneTest, AllPopupsCloseButThoseThatRefuse) {
  show("needs an answer", true, false);
  show("waits", false, true);
  show("first", true, true);
  show("second", true, true);
  BaseGameScene::hidePopupAll();
  // One refusal is enough: the first popup has its hide-all flag off, the second doesn't close by
  // the back key, and both stay.
  EXPECT_TRUE(find("needs an answer") && find("waits"));
  EXPECT_FALSE(find("first") || find("second"));
}

TEST_F(BaseGameSceneTest, TouchesSparkleAlsoOverPopups) {
  useGamePackage();
  show("popup", true, true);
  press(Vec2(10, 10));
  const Node* sparkles = UtilsScene::findChild<UITouchEffect>()->children().front();
  // One touch makes one sparkle even though a popup lies over the screen. It removes itself within
  // half a second.
  EXPECT_EQ(sparkles->children().size(), 1);
  run(0.5f);
  EXPECT_TRUE(sparkles->children().empty());
}

TEST_F(BaseGameSceneTest, TheScreenLocksWhenNobodyTouchesIt) {
  auto* config = UserInfoConfig::getInstance();
  config->setFunction(E_FUNCTION_ACTIVE::BATTERY_AUTO, false);
  // 400 s are well beyond the limit of 300, so it is the setting alone that keeps the screen open.
  step(400);
  step();
  EXPECT_FALSE(PopupScreenLock::isShow());

  config->setFunction(E_FUNCTION_ACTIVE::BATTERY_AUTO, true);
  int pressed = 0;
  auto* button = TouchListener::create();
  // Returns true for each press, so the button claims the touch and pressed counts what gets
  // through to it.
  button->began = [&](Touch*) { return ++pressed; };
  UtilsScene::getRunningLayer()->addTouchListener(button);
  // At 299 s the lock is a second away. The press must start the count anew and still reach the
  // button.
  step(299);
  press(Vec2(10, 10));
  EXPECT_EQ(pressed, 1);
  // As high as a lesson of the guild, which waits for one press.
  show("lesson", false, false)->setZ(1011);
  step(299);
  // Turning the wheel counts as input too, otherwise the next 299 s would lock the screen.
  Input::roll({10, 10}, 90);

  step(299);
  Node* notice = Node::create();
  scene()->add(notice, 0, "Popup_Notic");
  // The count stands still while the notice is there. It had reached 299, so half a second after
  // the notice has gone it is 299.5 and the screen stays open; another second makes 300.5 and
  // locks it.
  step(10);
  notice->removeFromParent();
  step(0.5f);
  EXPECT_FALSE(PopupScreenLock::isShow());
  step(1);
  step();
  EXPECT_TRUE(PopupScreenLock::isShow());
  press(Vec2(10, 10));
  EXPECT_FALSE(PopupScreenLock::isShow());
  // The press that opens the lock is used up by it, so the button beneath still has its single
  // press.
  EXPECT_EQ(pressed, 1);
}

}  // namespace
