/*
 * Checks that a progress bar shows its picture up to the given share, holds that share between 0
 * and 100 and can be moved from one share to another by an action.
 */
#include "engine/nodes/ProgressBar.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "tests/support/DrawingTest.h"

namespace {

class ProgressBarTest : public DrawingTest {};

TEST_F(ProgressBarTest, ShowsItsShareFromTheLeft) {
  addPicture("bar.png", 100, 10);
  auto* picture = Sprite::create("bar.png");
  picture->setColor(Rgb::red);
  auto* bar = ProgressBar::create(picture);
  EXPECT_EQ(bar->contentSize(), Size(100, 10));
  auto* mark = Sprite::create("bar.png");
  mark->setPosition(100, 5);
  // At a tenth of its width the mark covers x 95 to 105. It must show at 98 although the share
  // ends at 25, as only the bar's own picture is cut.
  mark->setScale(0.1f, 1);
  bar->add(mark);

  bar->setPercent(25);
  const Rgba nothing(0, 0, 0, 0);
  EXPECT_EQ(drawn(bar, {100, 10}, 24, 5), Rgba(Rgb::red));
  EXPECT_EQ(drawn(bar, {100, 10}, 25, 5), nothing);
  EXPECT_EQ(drawn(bar, {100, 10}, 98, 5), Rgba(Rgb::white));
}

TEST_F(ProgressBarTest, RunsFromOneShareToAnother) {
  auto* bar = ProgressBar::create("");
  for (const auto& [given, expected] :
       {std::pair(-1.0f, 0.0f), {12.5f, 12.5f}, {101.0f, 100.0f}, {std::nanf(""), 0.0f}}) {
    bar->setPercent(given);
    EXPECT_EQ(bar->percent(), expected);
  }

  scene()->add(bar);
  bar->run(action::progress(600, 100, 0)->clone());
  step(0);
  EXPECT_EQ(bar->percent(), 100);
  // 150 of the 600 seconds are a quarter of the way from 100 down to 0.
  step(150);
  EXPECT_EQ(bar->percent(), 75);
  step(450);
  EXPECT_EQ(bar->percent(), 0);
}

}  // namespace
