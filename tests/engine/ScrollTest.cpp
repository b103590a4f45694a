/*
 * Checks how scroll views, scroll boxes and lists answer to the wheel, to fingers and to positions
 * set by code. Input goes in at points of the scene, and the tests then read where the content
 * stands and, in some, what a delegate was told. An offset is the place of the content's lower
 * left corner in the view, with y pointing up: with 1000 of content in a view of 300, 0 shows the
 * bottom end and 300 - 1000 = -700 the top end. A scroll view clamps offsets set by code to that
 * range, while a finger can pull past it as long as bouncing is on.
 */
#include "engine/scroll/ListBox.h"
#include "engine/scroll/ScrollView.h"
#include "engine/widgets/Button.h"
#include "tests/support/EngineTest.h"

namespace {

// The fixture is its own delegate and notes the y of each scroll, the latest at the back. Its
// reference keeps the view alive when a test takes it out of the scene.
class ScrollViewTest : public EngineTest, public ScrollViewDelegate {
 protected:
  ScrollViewTest() {
    view->setDirection(ScrollDirection::vertical);
    view->setContainerSize({200, 1000});
    view->setDelegate(this);
    scene()->add(view);
  }
  void scrollViewDidScroll(ScrollView* scrolled) override { heard.push_back(scrolled->offset().y); }

  RefPtr<ScrollView> view = ScrollView::create({200, 300});
  std::vector<float> heard;
};

TEST_F(ScrollViewTest, TheWheelMovesTheListUnderThePointer) {
  view->setOffset({0, -700}, false);
  Button* button = Button::create();
  button->setContentSize({2000, 2000});
  view->add(button, 0);
  const auto rolled = [this](Vec2 point, float distance) {
    Input::roll(point, distance);
    return view->offset().y;
  };
  EXPECT_EQ(rolled({100, 100}, 90), -610) << "also over a button of the list";
  EXPECT_EQ(heard.back(), -610);
  EXPECT_EQ(rolled({300, 100}, 90), -610) << "beside the list";
  EXPECT_EQ(rolled({100, 100}, -500), -700) << "not past its end";

  Layout* cover = Layout::create();
  cover->setContentSize({750, 1334});
  cover->setTouchEnabled(true);
  scene()->add(cover);
  // From -700 a turn of 90 would lead to -610, so the unchanged offset shows that the wheel did
  // not get past the cover.
  EXPECT_EQ(rolled({100, 100}, 90), -700) << "below a cover";
}

TEST_F(ScrollViewTest, AStripInAListLeavesTheWheelToTheList) {
  auto* strip = ScrollView::create({200, 300});
  strip->setDirection(ScrollDirection::horizontal);
  strip->setContainerSize({500, 300});
  view->add(strip, 0);
  view->setOffset({0, 0}, false);
  Input::roll({100, 100}, -90);
  EXPECT_EQ(view->offset(), Vec2(0, -90));
  EXPECT_EQ(strip->offset(), Vec2());

  // Content as high as the view leaves the list no range, so the wheel falls to the strip and
  // moves it 90 to the left.
  view->setContainerSize({200, 300});
  Input::roll({100, 100}, 90);
  EXPECT_EQ(strip->offset(), Vec2(-90, 0)) << "The list has no way to go";
}

TEST_F(ScrollViewTest, OffsetsSetByCodeAreClamped) {
  struct Case {
    Size content;
    Vec2 offset, result;
  };
  const Case cases[] = {
      {{200, 1000}, {0, -1000}, {0, -700}},
      {{200, 1000}, {0, 50}, {0, 0}},
      {{200, 1000}, {30, -100}, {0, -100}},
      {{500, 300}, {-400, 10}, {-300, 0}},
      // Short content hangs from the top.
      {{200, 100}, {0, 0}, {0, 200}},
      {{200, 100}, {0, -100}, {0, 200}},
  };
  for (const Case& test : cases) {
    view->setContainerSize(test.content);
    view->setOffset(test.offset);
    EXPECT_EQ(view->offset(), test.result);
    EXPECT_EQ(heard.back(), test.result.y);
    // Starts from the highest offset, so that the animated call has a way to go wherever the range
    // allows one, and must end where the direct call did.
    view->setOffset({0, view->highestOffset().y});
    view->setOffset(test.offset, true);
    run(1);
    EXPECT_EQ(view->offset(), test.result);
  }
}

TEST_F(ScrollViewTest, SizesUpdateTheRange) {
  view->setOffset({0, -700});
  view->setViewSize({200, 400});
  // The new end is 400 - 1000 = -600, so the old -700 is pulled in. Content of 100 then has a
  // single place, 400 - 100 = 300.
  EXPECT_EQ(view->offset().y, -600);
  view->setContainerSize({200, 100});
  EXPECT_EQ(view->offset().y, 300);
  EXPECT_EQ(view->lowestOffset(), view->highestOffset());
}

TEST_F(ScrollViewTest, AFingerPullsPastTheEndAndTheContentComesBack) {
  Input::press({100, 20});
  Input::move({100, 100});
  Input::move({100, 190});
  EXPECT_TRUE(view->isDragging());
  EXPECT_TRUE(view->hasMoved());
  EXPECT_EQ(view->offset().y, 170);
  EXPECT_EQ(heard.back(), 170);
  Input::release({100, 190});
  EXPECT_FALSE(view->isDragging());
  run(2);
  EXPECT_EQ(view->offset().y, 0);
  EXPECT_FALSE(view->isUpdating());

  view->setBounces(false);
  drag({100, 20}, {100, 190});
  EXPECT_EQ(view->offset().y, 0);
}

TEST_F(ScrollViewTest, SmallMovesAndOtherDirectionsDontScroll) {
  Input::press({100, 200});
  Input::move({100, 180});
  // A move of 20 is too small to count as a scroll, and the 50 sideways that follow mean nothing
  // to a vertical view.
  EXPECT_FALSE(view->hasMoved());
  EXPECT_EQ(view->offset().y, 0);
  Input::move({50, 180});
  EXPECT_EQ(view->offset(), Vec2());
  Input::release({50, 180});
  Input::press({100, 310});
  EXPECT_FALSE(view->isDragging());
}

TEST_F(ScrollViewTest, AQuickFingerSendsTheContentOn) {
  drag({100, 250}, {100, 50});
  const float lifted = view->offset().y;
  EXPECT_EQ(lifted, -200);
  run(0.2f);
  EXPECT_LT(view->offset().y, lifted - 20);
  // A new touch catches it.
  Input::press({100, 100});
  const float caught = view->offset().y;
  run(0.2f);
  EXPECT_EQ(view->offset().y, caught);
  Input::release({100, 100});
  run(0.5f);
  EXPECT_EQ(view->offset().y, caught);
}

TEST_F(ScrollViewTest, TheDelegateMaySetTheOffsetBack) {
  class Stopper : public ScrollViewDelegate {
   public:
    void scrollViewDidScroll(ScrollView* scrolled) override {
      // The offset is changed from inside the callback. At exactly -50 the condition is false, so
      // being told of that change does not lead to another one.
      if (scrolled->offset().y < -50) scrolled->setOffset({0, -50});
    }
  } stopper;
  view->setDelegate(&stopper);
  drag({100, 250}, {100, 50});
  EXPECT_EQ(view->offset().y, -50);
}

TEST_F(ScrollViewTest, LeavingTheSceneEndsAPull) {
  Input::press({100, 20});
  Input::move({100, 100});
  view->removeFromParent();
  EXPECT_FALSE(view->isDragging());
  scene()->add(view);
  // The pull past the end is undone by leaving the scene, with no time given for the way back.
  EXPECT_EQ(view->offset().y, 0);
}

class ScrollBoxTest : public EngineTest {};

TEST_F(ScrollBoxTest, TheInnerContainerKeepsItsTopEdge) {
  const RefPtr<ScrollBox> box = ScrollBox::create({200, 300});
  const auto state = [&] { return std::pair(box->innerSize().height, box->innerPosition().y); };
  using State = std::pair<float, float>;
  EXPECT_EQ(state(), State(300, 0));
  box->setInnerSize({200, 1000});
  EXPECT_EQ(state(), State(1000, -700));
  box->setInnerPosition({0, -600});
  // The top edge stands at -600 + 1000 = 400, so with a height of 1200 the position becomes 400 -
  // 1200 = -800.
  box->setInnerSize({200, 1200});
  EXPECT_EQ(state(), State(1200, -800));
  // The view's top rises by 100 and the container goes with it, from -800 to -700.
  box->setContentSize({200, 400});
  EXPECT_EQ(state(), State(1200, -700));
  box->setInnerSize({200, 100});
  EXPECT_EQ(state(), State(400, 0));
  // What was raised to the old view's size goes down with it.
  box->setContentSize({200, 150});
  EXPECT_EQ(state(), State(150, 0));
}

TEST_F(ScrollBoxTest, AListenerMaySetThePositionBack) {
  const RefPtr<ScrollBox> box = ScrollBox::create({200, 300});
  box->setInnerSize({200, 1000});
  box->setBounces(true);
  box->onScroll([](Ref* sender, ScrollBox::ScrollEvent) {
    auto* scrolled = dynamic_cast<ScrollBox*>(sender);
    // Takes back only what goes above 0, so the first drag comes to nothing while the second, the
    // other way, still moves the container to -200.
    scrolled->setInnerPosition({0, std::min(0.0f, scrolled->innerPosition().y)});
  });
  scene()->add(box);
  box->setInnerPosition({0, 0});
  drag({100, 50}, {100, 250});
  EXPECT_EQ(box->innerPosition().y, 0);
  drag({100, 250}, {100, 50});
  EXPECT_EQ(box->innerPosition().y, -200);
}

TEST_F(ScrollBoxTest, ScrollsToAPlaceOverTime) {
  const RefPtr<ScrollBox> box = ScrollBox::create({200, 300});
  box->setInnerSize({200, 1000});
  scene()->add(box);
  std::vector<ScrollBox::ScrollEvent> events;
  box->onScroll([&](Ref*, ScrollBox::ScrollEvent event) { events.push_back(event); });
  box->scrollTo({0, 100}, 1);
  run(0.5f);
  const float half = box->innerPosition().y;
  // The goal of 100 is held at 0, so the middle of the way from -700 is -350. To be past it after
  // half the time, the movement has to be faster at first.
  EXPECT_GT(half, -350);
  EXPECT_LT(half, 0);
  box->stopScrolling();
  run(0.5f);
  EXPECT_EQ(box->innerPosition().y, half);
  box->scrollTo({0, 100}, 0.5f);
  run(0.6f);
  EXPECT_EQ(box->innerPosition().y, 0);
  // Tells how far a place lies outside the range: x can only be 0 and y ends at -700, which leaves
  // 10 and -20.
  EXPECT_EQ(box->outOfBoundary({10, -720}), Vec2(10, -20));
}

// A strip of rewards in a row of a list.
TEST_F(ScrollBoxTest, AStripThatDoesNotSwallowLetsTheListScroll) {
  const RefPtr<ScrollView> list = ScrollView::create({200, 300});
  list->setDirection(ScrollDirection::vertical);
  list->setContainerSize({200, 1000});
  const RefPtr<ScrollBox> strip = ScrollBox::create({200, 100}, ScrollDirection::horizontal);
  strip->setInnerSize({600, 100});
  int clicks = 0;
  auto* button = Button::create();
  button->setContentSize({100, 100});
  button->setPosition(100, 50);
  button->onClick([&](Ref*) { ++clicks; });
  strip->add(button);
  list->add(strip);
  scene()->add(list);
  const auto swipe = [](Vec2 from, Vec2 to) {
    Input::press(from);
    Input::move(to);
    Input::release(to);
  };

  for (const bool swallows : {false, true}) {
    strip->setSwallowsTouches(swallows);
    list->setOffset({0, 0});
    strip->setInnerPosition({0, 0});
    swipe({100, 80}, {100, 20});
    EXPECT_EQ(list->offset().y, swallows ? 0 : -60);
    // A list that has scrolled by -60 has taken the strip along, whose upper edge is then at 40,
    // below the next finger at 50. So the list goes back first.
    list->setOffset({0, 0});
    swipe({100, 50}, {40, 50});
    EXPECT_EQ(strip->innerPosition().x, -60);
    EXPECT_EQ(list->offset().y, 0);
  }
  strip->setInnerPosition({0, 0});
  // The swipes above began on the button and must not have counted as clicks.
  EXPECT_EQ(clicks, 0);
  press(Vec2(100, 50));
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollBoxTest, ListItemsStandInTheirOrder) {
  const RefPtr<ListBox> list = ListBox::create({200, 300});
  list->setItemMargin(10);
  list->setItemModel([] { return Layout::create({200, 100}); });
  for (int tag = 0; tag < 4; ++tag) list->pushDefaultItem()->setTag(tag);
  list->layOut();
  // Four items of 100 and three margins of 10 make 430, and 300 - 430 = -130 shows the top. The
  // second item starts at 430 - 100 - 10 - 100 = 220.
  EXPECT_EQ(list->innerSize(), Size(200, 430));
  EXPECT_EQ(list->innerPosition().y, -130);
  EXPECT_EQ(list->items()[1]->boundingBox(), Rect(0, 220, 200, 100));

  const RefPtr<Widget> item = list->items()[3];
  list->remove(item, false);
  list->insertItem(item, 0);
  // An item that leaves by removeFromParent must leave no gap in the list: three items and two
  // margins make 320, and the moved one stands on top at 320 - 100 = 220.
  list->find(1)->removeFromParent();
  list->layOut();
  EXPECT_EQ(item->boundingBox(), Rect(0, 220, 200, 100));
  EXPECT_EQ(list->innerSize().height, 320);
}

}  // namespace
