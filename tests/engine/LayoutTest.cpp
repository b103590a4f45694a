/*
 * Checks where a layout of 300 by 200 puts its children, when it does so and who gets a touch.
 * Places are counted from the lower left, but rows and columns start at the top, so a child's y is
 * 200 less its top margin and its height.
 */
#include "engine/widgets/Layout.h"

#include "engine/widgets/Button.h"
#include "tests/support/EngineTest.h"

namespace {

class LayoutTest : public EngineTest {
 protected:
  // The margins stand in the order left, top, right, bottom.
  Widget* addWidget(Size size, Margins margins = {}) {
    auto* widget = Widget::create();
    widget->setContentSize(size);
    widget->setMargins(margins);
    layout->add(widget);
    return widget;
  }

  RefPtr<Layout> layout = Layout::create({300, 200});
};

TEST_F(LayoutTest, RowsStartAtTheLeftTop) {
  layout->setKind(Layout::Kind::row);
  Widget* first = addWidget({50, 40});
  Widget* hidden = addWidget({500, 40});
  Widget* second = addWidget({60, 100}, {10, 20, -5, 0});
  Widget* third = addWidget({30, 50});
  hidden->setVisible(false);
  third->setAnchor(0, 0);
  // The row follows the order of adding, so a higher z must not move the first widget to the end.
  first->setZ(5);
  layout->layOut();
  EXPECT_EQ(first->boundingBox(), Rect(0, 160, 50, 40));
  EXPECT_EQ(second->boundingBox(), Rect(60, 80, 60, 100));
  // The second starts at 50 + 10 and is 60 wide; its right margin of -5 pulls the third back to
  // 115. The hidden one takes no room.
  EXPECT_EQ(third->boundingBox(), Rect(115, 150, 30, 50));
}

TEST_F(LayoutTest, ColumnsStartAtTheTopLeft) {
  layout->setKind(Layout::Kind::column);
  Widget* first = addWidget({50, 40}, {10, 5, 0, 20});
  Widget* second = addWidget({100, 30});
  layout->layOut();
  EXPECT_EQ(first->boundingBox(), Rect(10, 155, 50, 40));
  // 155 less the bottom margin of 20 and the height of 30 is 105.
  EXPECT_EQ(second->boundingBox(), Rect(0, 105, 100, 30));
}

TEST_F(LayoutTest, LaysOutByItselfOnlyWhenChildrenCome) {
  layout->setKind(Layout::Kind::row);
  Widget* first = addWidget({50, 40});
  Widget* second = addWidget({50, 40});
  scene()->add(layout);
  EXPECT_EQ(second->boundingBox().x, 50);
  first->setVisible(false);
  step();
  // Hiding a child leaves the others in place until layOut() is called; a new child, below, is
  // placed by the next frame.
  EXPECT_EQ(second->boundingBox().x, 50);
  layout->layOut();
  EXPECT_EQ(second->boundingBox().x, 0);
  Widget* third = addWidget({50, 40});
  step();
  EXPECT_EQ(third->boundingBox().x, 50);
}

TEST_F(LayoutTest, ClippedChildrenTakeNoTouchOutside) {
  int clicks = 0;
  auto* button = Button::create();
  button->setContentSize({100, 100});
  button->setPosition(300, 100);
  button->onClick([&](Ref*) { ++clicks; });
  layout->add(button);
  layout->setClips(true);
  scene()->add(layout);
  // This point is on the button but beyond the layout's right edge at 300; 280 lies inside both.
  press(Vec2(320, 100));
  EXPECT_EQ(clicks, 0);
  press(Vec2(280, 100));
  EXPECT_EQ(clicks, 1);
}

TEST_F(LayoutTest, ATouchedLayoutTakesWhatItsChildrenLeave) {
  std::string clicked;
  auto* button = Button::create();
  button->setContentSize({100, 100});
  button->setPosition(100, 100);
  button->onClick([&](Ref*) { clicked += "b"; });
  layout->add(button);
  layout->setTouchEnabled(true);
  layout->onClick([&](Ref*) { clicked += "l"; });
  scene()->add(layout);
  press(Vec2(100, 100));
  press(Vec2(250, 100));
  EXPECT_EQ(clicked, "bl");
}

}  // namespace
