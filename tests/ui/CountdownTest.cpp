/*
 * Checks that a label counts down to one end at a time and how the time left is worded.
 */
#include "game/ui/Countdown.h"

#include "game/core/UtilsDate.h"
#include "game/ui/Ui.h"
#include "tests/support/GameTest.h"

using CountdownTest = GameTest;

TEST_F(CountdownTest, TheLastOneGivenCountsAndEndsOnce) {
  CText* label = ui::put(scene(), ui::label(""), {});
  int ends = 0;
  // Already over, so zeros show at once. Its callback would add 100, which the final count of 1
  // rules out.
  ui::countDown(label, UtilsDate::getTime() - 5, ui::asClock, [&ends] { ends += 100; });
  EXPECT_EQ(label->getString(), "00:00:00");
  ui::countDown(label, UtilsDate::getTime() + 3, ui::asClock, [&ends] { ++ends; });
  run(1.5f);
  EXPECT_EQ(label->getString(), "00:00:02");
  EXPECT_EQ(ends, 0);
  run(5);
  EXPECT_EQ(label->getString(), "00:00:00");
  EXPECT_EQ(ends, 1);
}

TEST_F(CountdownTest, TheLastHourIsToldInMinutes) {
  readyToPlay();
  // The odd 59 seconds are dropped; 3599 seconds give 59 full minutes.
  EXPECT_EQ(ui::daysAndHours(ui::TimeLeft(2 * 86400 + 5 * 3600 + 59)), "2 d 5 h");
  EXPECT_EQ(ui::daysAndHours(ui::TimeLeft(3600)), "0 d 1 h");
  EXPECT_EQ(ui::daysAndHours(ui::TimeLeft(3599)), "59 min");
}
