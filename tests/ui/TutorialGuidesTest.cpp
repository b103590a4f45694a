/*
 * Shows the tutorial's pointing finger and its floor banner and checks that they go once the
 * player reaches their target. Progress is set on the user, then time runs on, as a guide may take
 * a while to notice.
 */
#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/hud/DragFingerUI.h"
#include "game/ui/hud/TargetFloorUI.h"
#include "tests/support/GameTest.h"

namespace {

class TutorialGuidesTest : public GameTest {
 protected:
  TutorialGuidesTest() { useGamePackage(); }
  template <class Guide>
  Guide* show(Guide* guide) {
    // Replaces the guide's own name, so isThere finds either kind.
    guide->setName("guide");
    scene()->add(guide);
    step();
    return guide;
  }
  bool isThere() const { return find("guide"); }

  UserInfo* user = UserInfo::getInstance();
};

TEST_F(TutorialGuidesTest, TheDragFingerGoesWhenItsQuestIsThere) {
  EXPECT_EQ(DragFingerUI::create(2, 80)->name(), "DragFingerUI");
  user->setQuestLevel(E_PLACE::NORMAL, 2, 79, false);
  show(DragFingerUI::create(2, 80));
  run(1.1f);
  EXPECT_TRUE(isThere());
  user->setQuestLevel(E_PLACE::NORMAL, 2, 80, false);
  // The level is reached now, but the finger looks only about once a second: it is still there
  // after 0.5 and gone after 1.1.
  run(0.5f);
  EXPECT_TRUE(isThere());
  run(0.6f);
  EXPECT_FALSE(isThere());

  // Nothing is done for this quest, so the finger leaves by its own limit of about ten seconds.
  show(DragFingerUI::create(4, 50));
  run(9.8f);
  EXPECT_TRUE(isThere());
  run(0.3f);
  EXPECT_FALSE(isThere());
}

TEST_F(TutorialGuidesTest, TheDragFingerBelongsToTheQuestList) {
  UtilsScene::sceneReplace(UtilsScene::STAGE);
  run(0.5f);
  // Only this child is hidden; the guide itself stays.
  const Node* finger = show(DragFingerUI::create(2, 80))->children().front();
  for (const auto& [list, isVisible] : {std::pair(HelloWorld::EQUIP, false), {HelloWorld::QUEST, true}}) {
    HelloWorld::getInstance()->setGameState(list);
    step();
    EXPECT_EQ(finger->isVisible(), isVisible) << list;
  }
}

TEST_F(TutorialGuidesTest, TheFloorBannerCountsDown) {
  user->setHighFloor(E_PLACE::NORMAL, 20);
  show(TargetFloorUI::create(25));
  EXPECT_EQ(text("text"), "Floors to go: 5");
  user->setHighFloor(E_PLACE::NORMAL, 23);
  // Gives the text time to follow: 25 - 23 = 2.
  run(2.1f);
  EXPECT_EQ(text("text"), "Floors to go: 2");
  user->setHighFloor(E_PLACE::NORMAL, 25);
  step();
  EXPECT_FALSE(isThere());
}

}  // namespace
