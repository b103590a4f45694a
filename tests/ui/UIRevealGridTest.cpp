/*
 * Runs a grid of 300 boxes for two seconds and checks after each tenth that some box is in view,
 * and at the end that the last one is.
 */
#include "game/ui/lists/UIRevealGrid.h"

#include "game/ui/Ui.h"
#include "tests/support/Eyes.h"
#include "tests/support/GameTest.h"

namespace {

class UIRevealGridTest : public GameTest {
 protected:
  UIRevealGridTest() { useGamePackage(); }
};

TEST_F(UIRevealGridTest, ALongListIsNeverEmptyAndSoonAtItsEnd) {
  constexpr int count = 300;
  std::vector<RefPtr<Node>> boxes(count);
  scene()->add(UIRevealGrid::create({700, 790}, count, [&](int position) {
    boxes[position] = ui::group({UIRevealGrid::boxSide, UIRevealGrid::boxSide});
    return UIRevealGrid::Prize{boxes[position], UIRevealGrid::Shine::NONE};
  }));
  const auto isSeen = [](const Node* box) {
    // A place is null until the grid has asked the callback for its box.
    return box && box->isRunning() && box->isShown() && eyes::isInView(box);
  };
  for (int tenth = 0; tenth < 20; ++tenth) {
    run(0.1f);
    EXPECT_TRUE(std::ranges::any_of(boxes, isSeen, &RefPtr<Node>::get)) << tenth;
  }
  EXPECT_TRUE(isSeen(boxes.back().get()));
}

}  // namespace
