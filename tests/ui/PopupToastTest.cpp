/*
 * Checks when short messages appear and when they are dropped. Ordinary ones wait in a queue that
 * is shared by all calls and bound to the scene, while immediate ones skip it. Nothing else is
 * added to the scene, so counting its children counts the toasts.
 */
#include "game/ui/popups/PopupToast.h"

#include "engine/nodes/NineSlice.h"
#include "tests/support/GameTest.h"

namespace {

class PopupToastTest : public GameTest {
 protected:
  size_t toasts() const { return scene()->children().size(); }
};

TEST_F(PopupToastTest, ABurstAppearsOneAfterTheOther) {
  // Equal neighbours merge, which leaves 1, 2, 1. They appear about half a second apart: one until
  // 0.45 s, the second by 0.55 s and the third by 1.05 s.
  for (const char* text : {"1", "1", "2", "2", "1"}) PopupToast::show(text);
  EXPECT_EQ(toasts(), 1);
  run(0.45f);
  EXPECT_EQ(toasts(), 1);
  run(0.1f);
  EXPECT_TRUE(shows("2"));
  run(0.5f);
  EXPECT_EQ(toasts(), 3);
  // One that comes when others have left the queue still has its turn.
  PopupToast::show("3");
  run(0.6f);
  EXPECT_TRUE(shows("3"));
  run(1.9f);
  EXPECT_EQ(toasts(), 0);
}

TEST_F(PopupToastTest, AtOnceMeansAtOnceButNotTwice) {
  PopupToast::showImmediately("1", 100, 100);
  PopupToast::showImmediately("1", 100, 100);
  // The same text at another place is a toast of its own; the repeat at the same place was
  // dropped.
  PopupToast::showImmediately("1", 100, 300);
  EXPECT_EQ(toasts(), 2);
  run(0.6f);
  // After 0.6 s the same text at the same place is no longer a repeat.
  PopupToast::showImmediately("1", 100, 300);
  EXPECT_EQ(toasts(), 3);
}

TEST_F(PopupToastTest, MessagesOfAnOldSceneAreForgotten) {
  PopupToast::show("1");
  // Still waiting when its scene goes. It must neither appear later nor make the same text in the
  // new scene look like a repeat.
  PopupToast::show("2");
  Scenes::replace(Scene::create());
  step();
  PopupToast::show("2");
  EXPECT_TRUE(shows("2"));
}

TEST_F(PopupToastTest, StaysOnTheScreen) {
  PopupToast::showImmediately("A message", 10, 100);
  PopupToast::showImmediately("A message", 740, 100);
  // Far too long for one line at this place, and yet the box must stay within the width of 750.
  PopupToast::showImmediately(std::string(200, 'm'), 0, 100);
  for (Node* toast : scene()->children()) {
    const Rect box = toast->children()[0]->boundingBox();
    EXPECT_GE(box.x, 0);
    EXPECT_LE(box.right(), 750);
  }
}

}  // namespace
