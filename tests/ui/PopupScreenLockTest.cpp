/*
 * Covers the black lock screen: what takes it away, which floor and time it shows, and when its
 * hero changes from walking to fighting. It reads the player's data by itself, so the tests set
 * the user up and then let time pass for it to catch up.
 */
#include "game/ui/hud/PopupScreenLock.h"

#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "tests/support/GameTest.h"

namespace {

using PopupScreenLockTest = GameTest;

TEST_F(PopupScreenLockTest, AClickOrTheBackKeyTakesItAway) {
  PopupScreenLock::show();
  PopupScreenLock::show();
  // The second show adds nothing while the first is still there.
  EXPECT_EQ(scene()->children().size(), 1);
  press(Vec2(375, 300));
  EXPECT_FALSE(PopupScreenLock::isShow());

  PopupScreenLock::show();
  press(Vec2(-300, 300));
  EXPECT_FALSE(PopupScreenLock::isShow()) << "A wide window is black beside it too";

  PopupScreenLock::show();
  pressBack();
  EXPECT_FALSE(PopupScreenLock::isShow());
}

TEST_F(PopupScreenLockTest, ShowsWhatTheHeroDoes) {
  useGamePackage();
  // In this notation the minus means east of Greenwich: nine hours ahead, so noon in UTC reads
  // 09:00 PM.
  setTimeZone("KST-9");
  UserInfo* user = UserInfo::getInstance();
  user->setFloor(E_PLACE::DEVIL, 12345, false);
  user->setFloorCount(E_PLACE::DEVIL, 3, false, false);
  user->setFloor(E_PLACE::NORMAL, 12, false);
  user->setFloorCount(E_PLACE::NORMAL, 2, false, false);
  PopupScreenLock::show();
  for (const char* text : {"09:00", "PM", "Floor 12 2/5"}) EXPECT_TRUE(shows(text)) << text;
  // The tag of the scene chooses the place whose floor is shown. The minute that follows refreshes
  // both the clock and the floor.
  scene()->setTag(UtilsScene::DEVIL);
  run(60);
  for (const char* text : {"09:01", "12,345m 3/5"}) EXPECT_TRUE(shows(text)) << text;
}

TEST_F(PopupScreenLockTest, TheHeroFightsAfterManyHits) {
  for (int i = 1; i <= 4; ++i) {
    // The two kinds of picture differ in size, so the hero's width tells which one is shown.
    addPicture("Assets/ui/lock/screensaver_walk_" + std::to_string(i) + ".png", 10, 10);
    addPicture("Assets/ui/lock/screensaver_attack_" + std::to_string(i) + ".png", 20, 20);
  }
  UserInfo* user = UserInfo::getInstance();
  user->setHitCount(E_PLACE::NORMAL, 199);
  PopupScreenLock::show();
  const Sprite* hero = nullptr;
  for (Node* child : UtilsScene::findChild<PopupScreenLock>()->children()) {
    if (auto* sprite = dynamic_cast<Sprite*>(child)) hero = sprite;
  }
  run(0.1f);
  EXPECT_EQ(hero->width(), 10);
  // One hit more than before crosses the limit. The popup gets a little over a second to notice.
  user->setHitCount(E_PLACE::NORMAL, 200);
  run(1.1f);
  EXPECT_EQ(hero->width(), 20);
}

}  // namespace
