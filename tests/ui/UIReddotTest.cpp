/*
 * Checks that a red dot sits inside its anchor corner, can be found by name until hide() is
 * called, and is created for known types.
 */
#include "game/ui/UIReddot.h"

#include "game/ui/Ui.h"
#include "tests/support/GameTest.h"

namespace {

TEST_F(GameTest, RedDotsStandWhereScreensFindThem) {
  addPicture("Assets/ui_common/icon_red_1_1.png", 20, 20);
  Node* button = scene();
  UIReddot* dot = ui::put(button, UIReddot::create(E_REDDOT_TYPE::DOT, {1, 1}), {100, 100});
  // Inside the corner.
  EXPECT_EQ(dot->children().front()->boundingBox(), Rect(-20, -20, 20, 20));
  run(2);
  EXPECT_EQ(button->find(UIReddot::nodeName), dot);
  dot->hide();
  EXPECT_EQ(button->find(UIReddot::nodeName), nullptr);

  EXPECT_NE(UIReddot::create(E_REDDOT_TYPE::EVENT, {0, 1}), nullptr);
  // No dot belongs to the number 2, so create() gives null.
  EXPECT_EQ(UIReddot::create(static_cast<E_REDDOT_TYPE>(2), {0, 1}), nullptr);
}

}  // namespace
