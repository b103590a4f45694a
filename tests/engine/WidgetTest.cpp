/*
 * Drives the engine's widgets with simulated touches and checks what they report and how they look
 * afterwards. A test places widgets in the scene, sends press, move and release through Input or
 * the press() helper, then compares callbacks and state. Most button tests share the list of
 * senders that addButton() fills. Touch coordinates are chosen against sizes and positions set in
 * the same test, so changing a size shifts which touches hit.
 */
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollBox.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/Slider.h"
#include "tests/support/EngineTest.h"

namespace {

class WidgetTest : public EngineTest {
 protected:
  // 100 by 100, its middle at the place.
  Button* addButton(Vec2 place) {
    auto* button = Button::create();
    button->setContentSize({100, 100});
    button->setPosition(place);
    // A widget keeps one click handler: tests that call onClick() again on such a button replace
    // this recording, and nullptr takes it away.
    button->onClick([this](Ref* sender) { clicked.push_back(sender); });
    scene()->add(button);
    return button;
  }

  // Senders in the order of their clicks. It grows over the whole test, so a loop over cases has
  // to clear it.
  std::vector<Ref*> clicked;
};

TEST_F(WidgetTest, AClickNeedsPressAndReleaseInside) {
  auto* button = addButton({100, 100});
  struct Case {
    Vec2 from, to;
    bool clicks;
  };
  // The button covers 50 to 150 on both axes, so 51 and 149 are just inside and 151 is just
  // outside. The third case leaves before the release, the fourth enters after the press, and
  // neither counts as a click.
  const Case cases[] = {
      {{100, 100}, {100, 100}, true},  {{51, 51}, {149, 149}, true},    {{100, 100}, {151, 100}, false},
      {{151, 100}, {100, 100}, false}, {{151, 100}, {151, 100}, false},
  };
  for (const Case& test : cases) {
    clicked.clear();
    Input::press(test.from);
    Input::move(test.to);
    Input::release(test.to);
    EXPECT_EQ(clicked, test.clicks ? std::vector<Ref*>{button} : std::vector<Ref*>());
    EXPECT_FALSE(button->isPressed());
  }
}

TEST_F(WidgetTest, HeldDownFollowsTheFingerAndTheState) {
  auto* button = addButton({100, 100});
  Input::press({100, 100});
  EXPECT_TRUE(button->isPressed());
  Input::move({300, 100});
  EXPECT_FALSE(button->isPressed());
  Input::move({100, 100});
  EXPECT_TRUE(button->isPressed());
  // Hiding an ancestor is enough to end the held state; the button itself stays visible by its own
  // setting.
  scene()->setVisible(false);
  EXPECT_FALSE(button->isPressed());
  scene()->setVisible(true);
  // Switching off and on again under the finger must not revive the press. Otherwise the release
  // below, which is inside the button, would click.
  button->setEnabled(false);
  button->setEnabled(true);
  EXPECT_FALSE(button->isPressed());
  Input::release({100, 100});
  EXPECT_TRUE(clicked.empty());
}

TEST_F(WidgetTest, TouchPointsCanBeReadInTheClick) {
  auto* button = addButton({100, 100});
  std::vector<Vec2> points;
  button->onClick([&](Ref*) { points = {button->touchBeganPoint(), button->touchMovedPoint()}; });
  press(Vec2(110, 120));
  // This press had no move in between, so the moved point is still 0, 0 and not a copy of the
  // point where the touch began.
  EXPECT_EQ(points, (std::vector<Vec2>{{110, 120}, {0, 0}}));
  Input::press({110, 120});
  Input::move({115, 120});
  Input::release({115, 120});
  EXPECT_EQ(points, (std::vector<Vec2>{{110, 120}, {115, 120}}));
}

TEST_F(WidgetTest, ADisabledButtonLetsTheTouchPass) {
  auto* lower = addButton({100, 100});
  // Added later at the same place, so it lies on top and gets the touch first.
  auto* upper = addButton({100, 100});
  // Without a handler the enabled button still takes the touch, which is why the lower one hears
  // nothing. Disabling it is what lets the touch through.
  upper->onClick(nullptr);
  press(Vec2(100, 100));
  EXPECT_TRUE(clicked.empty());
  upper->setEnabled(false);
  press(Vec2(100, 100));
  EXPECT_EQ(clicked, std::vector<Ref*>{lower});
}

TEST_F(WidgetTest, ANewPictureKeepsEverythingElse) {
  addPicture("small.png", 40, 30);
  addPicture("large.png", 80, 60);
  auto* button = Button::create("small.png");
  EXPECT_EQ(button->contentSize(), Size(40, 30));
  Node* child = Node::create();
  button->add(child, 0, 7);
  button->setPicture("large.png");
  EXPECT_EQ(button->contentSize(), Size(80, 60));
  EXPECT_EQ(button->find(7), child);

  // Until here the size followed the picture, from 40 by 30 to 80 by 60. A size that was set by
  // hand must outlast the next picture.
  button->setContentSize({200, 100});
  button->setSliced({10, 10, 5, 5});
  button->setPicture("small.png");
  EXPECT_EQ(button->contentSize(), Size(200, 100));
  EXPECT_TRUE(button->isSliced());
  // Pictures are no children.
  button->removeAll();
  EXPECT_EQ(button->picture(), "small.png");
}

TEST_F(WidgetTest, PicturesFollowTheState) {
  for (const char* name : {"normal.png", "pressed.png", "disabled.png"}) addPicture(name, 100, 100);
  auto* button = Button::create("normal.png", "pressed.png");
  button->setPosition(100, 100);
  // Pressing multiplies the present scale by 1.05 on each axis: 2 becomes 2.1 and 1 becomes 1.05.
  // The release must bring back exactly 2 and 1.
  button->setPressZoom(0.05f);
  button->setScale(2, 1);
  scene()->add(button);
  // Captures the variable by reference, so it also reads the second button that is assigned to it
  // further down.
  const auto shown = [&button] { return dynamic_cast<Sprite*>(button->pictureNode())->picture(); };

  EXPECT_EQ(shown(), "normal.png");
  Input::press({100, 100});
  EXPECT_EQ(shown(), "pressed.png");
  EXPECT_FLOAT_EQ(button->scaleX(), 2.1f);
  EXPECT_FLOAT_EQ(button->scaleY(), 1.05f);
  Input::release({100, 100});
  EXPECT_EQ(shown(), "normal.png");
  EXPECT_EQ(button->scaleX(), 2);
  EXPECT_EQ(button->scaleY(), 1);
  // A scale that is set meanwhile stays.
  Input::press({100, 100});
  button->setScale(1);
  Input::release({100, 100});
  EXPECT_EQ(button->scale(), 1);
  // This button was given no picture for the disabled state, so the normal one stays.
  button->setEnabled(false);
  EXPECT_EQ(shown(), "normal.png");
  button = Button::create("normal.png", "pressed.png", "disabled.png");
  button->setEnabled(false);
  EXPECT_EQ(shown(), "disabled.png");
}

// Rows are buttons with buttons on them; only the topmost may be pressed, also where the touch goes on to
// the list.
TEST_F(WidgetTest, ATouchPressesOneButton) {
  auto* list = ScrollBox::create({400, 400});
  // The inner area is 400 higher than the box and starts with its top in view, shifted by -400.
  // The row at 700 therefore appears at 300.
  list->setInnerSize({400, 800});
  scene()->add(list);
  auto* row = addButton({100, 700});
  auto* small = addButton({50, 50});
  for (Button* button : {row, small}) button->setContentSize({50, 50});
  row->setContentSize({100, 100});
  // addButton() put both buttons into the scene; here they move into the list and onto the row.
  list->add(row);
  row->add(small);
  press(small);
  EXPECT_EQ(clicked, std::vector<Ref*>{small});
  EXPECT_FALSE(list->isDragging());
}

TEST_F(WidgetTest, ADragOnAButtonScrollsAndDoesNotClick) {
  auto* list = ScrollBox::create({400, 400});
  list->setInnerSize({400, 800});
  scene()->add(list);
  auto* button = addButton({100, 700});
  list->add(button);
  std::vector<Widget::TouchPhase> phases;
  button->onTouch([&](Widget*, Widget::TouchPhase phase) { phases.push_back(phase); });

  const Vec2 start(100, 300);
  Input::press(start);
  // The first 20 units do not scroll yet. The following move to 50 scrolls by the remaining 30,
  // from -400 to -370.
  Input::move(start + Vec2(0, 20));
  EXPECT_EQ(list->innerPosition().y, -400);
  Input::move(start + Vec2(0, 50));
  EXPECT_EQ(list->innerPosition().y, -370);
  EXPECT_FALSE(button->isPressed());
  Input::move(start);
  Input::release(start);
  EXPECT_TRUE(clicked.empty());
  using Phase = Widget::TouchPhase;
  // The 20 units arrive as one move; once the list scrolls, the button gets a cancel and nothing
  // more, though the finger returns to it and is released there.
  EXPECT_EQ(phases, (std::vector<Phase>{Phase::began, Phase::moved, Phase::cancelled}));

  // A finger that moves little presses.
  Input::press(start);
  Input::release(start + Vec2(10, 10));
  EXPECT_EQ(clicked.size(), 1);
}

TEST_F(WidgetTest, AClickMayRebuildItsOwnWidget) {
  auto* layout = Layout::create({200, 200});
  scene()->add(layout);
  int rebuilt = 0;
  // The handler removes the button whose click is being delivered, so the widget has to survive
  // until its own callback returns. It refers to itself to equip each new button.
  const std::function<void(Ref*)> rebuild = [&](Ref*) {
    ++rebuilt;
    layout->removeAll();
    auto* button = Button::create();
    button->setContentSize({100, 100});
    button->setPosition(100, 100);
    button->onClick(rebuild);
    layout->add(button);
  };
  rebuild(nullptr);
  press(Vec2(100, 100));
  press(Vec2(100, 100));
  // One direct call and two presses. Each press must reach the button that the call before it
  // built.
  EXPECT_EQ(rebuilt, 3);
  EXPECT_EQ(layout->children().size(), 1);
}

TEST_F(WidgetTest, CheckBoxToldByTouchOnly) {
  addPicture("box.png", 50, 50);
  auto* box = CheckBox::create("box.png", "");
  box->setPosition(100, 100);
  scene()->add(box);
  std::vector<bool> told;
  box->onChange([&](Ref* sender) { told.push_back(dynamic_cast<CheckBox*>(sender)->isSelected()); });
  // Selecting by code is not reported. The two presses then turn it off and on, and the third
  // meets a box that takes no touch.
  box->setSelected(true);
  press(box);
  press(box);
  box->setTouchEnabled(false);
  press(box);
  EXPECT_EQ(told, (std::vector<bool>{false, true}));
}

TEST_F(WidgetTest, SliderFollowsTheFinger) {
  addPicture("bar.png", 200, 20);
  auto* slider = Slider::create("bar.png", "bar.png", "bar.png");
  slider->setPosition(200, 100);
  scene()->add(slider);
  std::vector<std::pair<int, bool>> told;
  slider->onChange([&](Slider* sender, Slider::Change change) {
    told.emplace_back(sender->percent(), change == Slider::Change::released);
  });
  // Beyond the range and set by code, so nothing is reported.
  slider->setPercent(150);
  // The bar is 200 wide with its middle at 200, so it spans 100 to 300. Touching 150 gives 25
  // percent, and 151 gives 25.5, rounded to 26. The finger may leave the bar upwards, and 900 is
  // held at 100.
  Input::press({150, 100});
  Input::move({151, 300});
  Input::move({900, 100});
  Input::release({900, 100});
  EXPECT_EQ(told, (std::vector<std::pair<int, bool>>{{25, false}, {26, false}, {100, false}, {100, true}}));
}

TEST_F(WidgetTest, EditBoxCountsCharacters) {
  auto* box = EditBox::create({300, 50});
  box->setPosition(200, 100);
  box->setMaximum(4);
  scene()->add(box);
  EXPECT_FALSE(EditBox::focused());
  press(box);
  ASSERT_EQ(EditBox::focused(), box);
  // Two characters but four bytes in UTF-8, so a limit that counted bytes would be reached
  // already. From the next text two characters fit and the third is dropped.
  box->type("한a");
  box->type("글b과");
  EXPECT_EQ(box->text(), "한a글b");
  box->backspace();
  box->backspace();
  EXPECT_EQ(box->text(), "한a");
  // One more than there are characters, since backspace on an empty box must do nothing.
  for (int i = 0; i < 3; ++i) box->backspace();
  EXPECT_EQ(box->text(), "");
  box->removeFromParent();
  EXPECT_FALSE(EditBox::focused());
}

TEST_F(WidgetTest, APastedTextStaysOnOneLine) {
  auto* box = EditBox::create({300, 50});
  box->type("GIFT-한\r\n");
  EXPECT_EQ(box->text(), "GIFT-한");
  // Line breaks and tabs between words shrink to one space, while those at the end of the first
  // text vanish. The leading space typed here is kept.
  box->type(" to\r\n\tAda\nand 😀");
  EXPECT_EQ(box->text(), "GIFT-한 to Ada and 😀");
  // Applies to what is typed from now on: the emoji already in the text stays, and other
  // characters beyond ASCII still pass.
  box->refuseEmoji();
  box->type("é😀龍");
  EXPECT_EQ(box->text(), "GIFT-한 to Ada and é龍");
}

TEST_F(WidgetTest, AnImageWithoutItsPictureIsEmpty) {
  auto* image = ImageView::create("none.png");
  EXPECT_FALSE(image->hasPicture());
  EXPECT_EQ(image->contentSize(), Size());
  // The width is 0, so this division has no finite result; setScale() must turn it into 0 instead
  // of passing it on to the drawing.
  image->setScale(100 / image->width());
  EXPECT_EQ(image->scale(), 0);
}

}  // namespace
