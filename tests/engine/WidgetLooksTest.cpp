/*
 * Draws widgets into small pictures and checks single pixels, chosen just inside and outside the
 * edges that matter. A plain white picture serves as button face and check mark, so a tint shows
 * as the pure colour, and an untouched pixel stays fully transparent.
 */
#include "engine/scroll/ScrollView.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/TextView.h"
#include "tests/support/DrawingTest.h"

namespace {

class WidgetLooksTest : public DrawingTest {
 protected:
  WidgetLooksTest() { addPicture("white.png", 10, 10); }
};

constexpr Rgba nothing{0, 0, 0, 0};

TEST_F(WidgetLooksTest, AButtonDrawsItsPictureOverItsSize) {
  auto* button = Button::create("white.png");
  button->setContentSize({40, 20});
  button->setColor(Rgb::red);
  auto* below = Layout::create({40, 40});
  below->setBackgroundColor(Rgb::blue);
  button->add(below, -1);
  // The picture is 10 by 10 but has to fill the button's 40 by 20. Two pixels higher, the child
  // behind it shows.
  EXPECT_EQ(drawn(button, {40, 40}, 38, 18), Rgba(Rgb::red));
  EXPECT_EQ(drawn(button, {40, 40}, 38, 22), Rgba(Rgb::blue));
  // Children keep their own looks.
  button->setOpacity(0);
  EXPECT_EQ(drawn(button, {40, 40}, 38, 18), Rgba(Rgb::blue));
}

TEST_F(WidgetLooksTest, ACheckBoxShowsItsMark) {
  auto* box = CheckBox::create("", "white.png");
  box->setContentSize({30, 30});
  EXPECT_EQ(drawn(box, {30, 30}, 15, 15), nothing);
  box->setSelected(true);
  EXPECT_EQ(drawn(box, {30, 30}, 15, 15), Rgba(Rgb::white));
  // The mark keeps its size of 10 in the middle of the box, from 10 to 20, and isn't stretched.
  EXPECT_EQ(drawn(box, {30, 30}, 5, 15), nothing);
}

TEST_F(WidgetLooksTest, ViewsCutTheirContent) {
  auto* content = Layout::create({100, 100});
  content->setBackgroundColor(Rgb::green);
  const RefPtr<Layout> layout = Layout::create({20, 20});
  layout->setClips(true);
  const RefPtr<ScrollView> view = ScrollView::create({20, 20});
  for (Node* node : {static_cast<Node*>(layout.get()), static_cast<Node*>(view.get())}) {
    node->add(content);
    auto* outer = Node::create();
    node->setPosition(10, 10);
    // The parent makes the position count in the drawing. The view then covers 10 to 30, so the
    // cut has to move along with it: 15 is inside, 5 and 35 are not.
    outer->add(node);
    EXPECT_EQ(drawn(outer, {50, 50}, 15, 15), Rgba(Rgb::green));
    EXPECT_EQ(drawn(outer, {50, 50}, 35, 15), nothing);
    EXPECT_EQ(drawn(outer, {50, 50}, 5, 15), nothing);
  }
}

}  // namespace
