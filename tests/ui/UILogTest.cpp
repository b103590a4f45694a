/*
 * Writes to the log and works its console by touch: a tap on the handle opens or closes it, and a
 * drag moves the handle. The lines outlive a single console, so each test ends by clearing them
 * through the console's own button, before the base class tears down the scene.
 */
#include "game/ui/UILog.h"

#include "game/shell/UtilsScene.h"
#include "tests/support/GameTest.h"

namespace {

class UILogTest : public GameTest {
 protected:
  UILogTest() {
    useGamePackage();
    console = UILog::create();
    scene()->add(console, UILog::consoleTag, UILog::consoleTag);
  }
  // The lines are kept for all consoles.
  void TearDown() override {
    clear();
    GameTest::TearDown();
  }

  void clear() {
    // The clear button can be pressed only while the console is open, so a closed one is opened
    // first.
    if (!shows("CLEAR")) tap(handle);
    tap(handle + Vec2(750 - 16 - 50, 0));
  }
  void tap(Vec2 point) {
    press(point);
    run(0.2f);
  }
  // Without filling the terminal too.
  static void logLines(int first, int last) {
    testing::internal::CaptureStderr();
    for (int i = first; i <= last; ++i) UILog::log("line %d", i);
    testing::internal::GetCapturedStderr();
  }
  int lines() const { return console->numberOfCellsInTableView(nullptr); }

  RefPtr<UILog> console;
  // In its middle.
  Vec2 handle{16, 1334 - 100 - 16};
};

TEST_F(UILogTest, KeepsLinesWhileAConsoleIsThere) {
  UILog::log("floor %d of %s", 7, "the dungeon");
  // A finished string is taken as it is, so its %s is not read as a format.
  UILog::log(std::string("100%s"));
  console->removeFromParent();
  UILog::log("nobody sees this");
  scene()->add(console, UILog::consoleTag, UILog::consoleTag);
  EXPECT_FALSE(shows("floor 7 of the dungeon"));
  tap(handle);
  EXPECT_TRUE(shows("floor 7 of the dungeon"));
  EXPECT_TRUE(shows("100%s"));
  EXPECT_TRUE(shows("12:00:00"));
  // The line logged while the console was out of the scene is not kept, which leaves two.
  EXPECT_EQ(lines(), 2);
  clear();
  EXPECT_EQ(lines(), 0);
  EXPECT_FALSE(shows("100%s"));
}

TEST_F(UILogTest, DropsAHundredLinesAtOnce) {
  logLines(1, 1000);
  EXPECT_EQ(lines(), 1000);
  UILog::log("line %d", 1001);
  // The line past 1000 drops the oldest hundred: 1001 - 100 = 901.
  EXPECT_EQ(lines(), 901);
  tap(handle);
  EXPECT_TRUE(shows("line 1001"));
}

TEST_F(UILogTest, TheHandleIsDraggedWithoutOpening) {
  UILog::log("line");
  drag(handle, {16, 300});
  EXPECT_FALSE(shows("line"));
  tap({16, 300});
  EXPECT_TRUE(shows("line"));
  // The handle's middle lies 16 below its top, so a top that stops at 100 puts the middle at 84.
  drag({16, 300}, {16, 20});
  EXPECT_TRUE(shows("line"));
  // It stops 100 points above the bottom.
  tap({16, 84});
  EXPECT_FALSE(shows("line"));
}

TEST_F(UILogTest, LinesInViewStayWithoutAutoScroll) {
  logLines(1, 990);
  tap(handle);
  tap(handle + Vec2(750 - 16 - 150, 0));
  logLines(991, 1005);
  EXPECT_TRUE(shows("line 980"));
  EXPECT_TRUE(shows("line 990"));
  EXPECT_FALSE(shows("line 992"));
  tap(handle + Vec2(750 - 16 - 150, 0));
  UILog::log("last");
  EXPECT_TRUE(shows("last"));
}

}  // namespace
