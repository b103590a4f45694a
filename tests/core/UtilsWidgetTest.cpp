/*
 * Checks the sizes and places that the widget helpers work out, with numbers small enough to add
 * up by hand. Widgets of a known size go into a layout or a plain node, the helper runs, and the
 * result is read back from the children or the layout. The last case does the same for the visible
 * rectangle, which depends on the design size alone.
 */
#include "game/core/UtilsWidget.h"

#include "engine/app/View.h"
#include "engine/widgets/Layout.h"
#include "game/core/UtilsRect.h"
#include "tests/support/EngineTest.h"

namespace {

class UtilsWidgetTest : public EngineTest {
 protected:
  static Widget* widget(float width, float height) {
    Widget* widget = Widget::create();
    widget->setContentSize({width, height});
    return widget;
  }
};

TEST_F(UtilsWidgetTest, ALayoutTakesWhatItsVisibleWidgetsNeed) {
  Layout* layout = Layout::create();
  EXPECT_EQ(UtilsWidget::getLayoutAccumulatedSize(layout), Size());
  Widget* hidden = widget(500, 500);
  hidden->setVisible(false);
  Widget* wide = widget(90, 20);
  wide->setMargins({1, 2, 9, 8});
  // The hidden widget and the plain Node must add nothing to the sums below.
  for (Node* child : Vector<Node*>{hidden, wide, widget(50, 30), Node::create()}) layout->add(child);

  layout->setKind(Layout::Kind::row);
  // Margins count: the width is 1 + 90 + 9 + 50, and the height is the larger of 2 + 20 + 8 and
  // 30.
  EXPECT_EQ(UtilsWidget::getLayoutAccumulatedSize(layout), Size(150, 30));
  layout->setKind(Layout::Kind::column);
  EXPECT_EQ(UtilsWidget::getLayoutAccumulatedSize(layout), Size(75, 60));
}

TEST_F(UtilsWidgetTest, SortedChildrenBreakIntoRows) {
  Node* box = Node::create();
  box->setContentSize({100, 200});
  for (const Size size : {Size(40, 10), Size(30, 30), Size(30, 5)}) box->add(widget(size.width, size.height));
  UtilsWidget::sortWidget(box);
  // Rows start at the top edge and leave gaps of 10, so the second child stands at 40 + 10. The
  // third would end at 120, past the width of 100, and drops below the tallest of its row: 200 -
  // 30 - 10.
  EXPECT_EQ(box->children()[1]->position(), Vec2(50, 200));
  EXPECT_EQ(box->children()[2]->position(), Vec2(0, 160));
}

TEST_F(UtilsWidgetTest, IconTextKeepsToItsWidth) {
  addPicture("icon.png", 40, 60);
  const Layout* free = UtilsWidget::createIconText("icon.png", "A long text", 0, 30, 10);
  const Node* text = free->find("WIDGET_TEXT");
  EXPECT_EQ(free->width(), 50 + text->width());
  EXPECT_EQ(free->height(), 60);
  EXPECT_EQ(text->position(), Vec2(50, 30));

  const Layout* narrow = UtilsWidget::createIconText("icon.png", "A long text", 100, 30, 10);
  EXPECT_EQ(narrow->width(), 100);
  EXPECT_EQ(narrow->find("WIDGET_TEXT")->width(), 50);
  // The width is only an upper bound: a generous one doesn't stretch the layout.
  EXPECT_EQ(UtilsWidget::createIconText("icon.png", "A long text", 5000, 30, 10)->width(), free->width());
}

TEST_F(UtilsWidgetTest, TheVisibleRectangleFollowsTheDesign) {
  View::setDesignSize({1000, 1334});
  EXPECT_EQ(UtilsRect::getVisibleSize(), Size(1000, 1334));
  EXPECT_EQ(UtilsRect::leftTop(), Vec2(0, 1334));
  EXPECT_EQ(UtilsRect::right(), Vec2(1000, 667));
  EXPECT_EQ(UtilsRect::center(), Vec2(500, 667));
}

}  // namespace
