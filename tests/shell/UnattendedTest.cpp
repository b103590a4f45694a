/*
 * Lets unattended::pressOn() work through the game until showsFight() agrees that the fight is
 * visible, then opens the special mission over it and expects that answer to change.
 */
#include "game/shell/platform/Unattended.h"

#include "tests/support/ApplicationTest.h"

namespace {

using UnattendedTest = ApplicationTest;

TEST_F(UnattendedTest, PressesOnFromTheFirstStoryToAFightThatNothingCovers) {
  launch();
  waitUntil([this] { return find("STORY_NEXT"); }, "the first story");
  EXPECT_FALSE(unattended::showsFight());
  waitUntil(
      [] {
        unattended::pressOn();
        return unattended::showsFight();
      },
      "the fight");
  EXPECT_TRUE(isInFight());
  run(0.15f);
  tap("SPECIAL_MISSION");
  EXPECT_FALSE(unattended::showsFight());
}

}  // namespace
