#include "game/ui/hud/PopupScreenLock.h"

#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "tests/support/GameTest.h"

namespace {

class PopupScreenLockTest : public GameTest {
 protected:
  // The finger stays down.
  static void dragUp(float distance) {
    Input::press({375, 300});
    Input::move({375, 300 + distance});
  }
  static const Node* cover() { return UtilsScene::findChild<PopupScreenLock>()->children()[0]; }
};

TEST_F(PopupScreenLockTest, OnlyALongDragTakesItAway) {
  PopupScreenLock::show();
  PopupScreenLock::show();
  EXPECT_EQ(scene()->children().size(), 1);

  dragUp(100);
  EXPECT_EQ(cover()->scale(), 2);
  EXPECT_EQ(cover()->opacity(), 155);
  Input::move({375, 300 + 400});
  EXPECT_EQ(cover()->scale(), 2.5f);
  EXPECT_EQ(cover()->opacity(), 0);
  Input::move({375, 300 + 249});
  Input::release({375, 300 + 249});
  EXPECT_EQ(cover()->scale(), 1);
  EXPECT_EQ(cover()->opacity(), 255);

  dragUp(250);
  Input::release({375, 300 + 250});
  EXPECT_FALSE(PopupScreenLock::isShow());
}

TEST_F(PopupScreenLockTest, ShowsWhatTheHeroDoes) {
  useGamePackage();
  setTimeZone("KST-9");
  UserInfo* user = UserInfo::getInstance();
  user->setFloor(E_PLACE::DEVIL, 12345, false);
  user->setFloorCount(E_PLACE::DEVIL, 3, false, false);
  user->setFloor(E_PLACE::NORMAL, 12, false);
  user->setFloorCount(E_PLACE::NORMAL, 2, false, false);
  PopupScreenLock::show();
  for (const char* text : {"09:00", "PM", "Floor 12 2/5"}) EXPECT_TRUE(shows(text)) << text;
  scene()->setTag(UtilsScene::DEVIL);
  run(60);
  for (const char* text : {"09:01", "12,345m 3/5"}) EXPECT_TRUE(shows(text)) << text;
}

TEST_F(PopupScreenLockTest, TheHeroFightsAfterManyHits) {
  for (int i = 1; i <= 4; ++i) {
    addPicture("Assets/ui/lock/screensaver_walk_" + std::to_string(i) + ".png", 10, 10);
    addPicture("Assets/ui/lock/screensaver_attack_" + std::to_string(i) + ".png", 20, 20);
  }
  UserInfo* user = UserInfo::getInstance();
  user->setHitCount(E_PLACE::NORMAL, 199);
  PopupScreenLock::show();
  const Sprite* hero = nullptr;
  for (Node* child : cover()->children()) {
    if (auto* sprite = dynamic_cast<Sprite*>(child)) hero = sprite;
  }
  run(0.1f);
  EXPECT_EQ(hero->width(), 10);
  user->setHitCount(E_PLACE::NORMAL, 200);
  run(1.1f);
  EXPECT_EQ(hero->width(), 20);
}

}  // namespace
