/*
 * Plays finger input against menus and checks which item's callback runs. The picture items are
 * plain 40 by 40 nodes whose callbacks append the sender to one list, so a test reads both the
 * number and the target of the clicks from it. Presses that follow each other too closely are
 * refused even across two menus, which is why time is run on between them. Other tests cover
 * alignment, scrolling lists, held items, the look of each state and a menu that goes away during
 * its own click.
 */
#include "game/ui/TovMenu.h"

#include "engine/nodes/Label.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ListBox.h"
#include "engine/scroll/ScrollView.h"
#include "game/ui/TovMenuItemLabel.h"
#include "game/ui/TovMenuItemSprite.h"
#include "tests/support/EngineTest.h"

using namespace TovNode;

namespace {

Node* image(float width, float height) {
  Node* node = Node::create();
  node->setContentSize({width, height});
  return node;
}

class TovMenuTest : public EngineTest {
 protected:
  TovMenuTest() {
    // A static value outlives the menu, so without this a test would begin with what the last one
    // left.
    TovMenu::_activate = 0;
    menu->setPosition(0, 0);
    scene()->add(menu);
  }

  // 40 by 40, its middle at the place.
  TovMenuItemSprite* addItem(Vec2 place) {
    auto* item = TovMenuItemSprite::create(image(40, 40), image(40, 40), image(40, 40),
                                           [this](Ref* sender) { clicked.push_back(sender); });
    item->setPosition(place);
    menu->add(item);
    return item;
  }
  // Returns only the clicks of this tap, so earlier ones don't matter. The 0.2 seconds are longer
  // than the tenth of a second in which a menu refuses another press.
  size_t tap(Vec2 point) {
    const size_t before = clicked.size();
    run(0.2f);
    press(point);
    return clicked.size() - before;
  }

  RefPtr<TovMenu> menu = TovMenu::create();
  std::vector<Ref*> clicked;
};

TEST_F(TovMenuTest, TheTopmostItemUnderTheFingerIsPressed) {
  addItem({100, 100});
  auto* upper = addItem({120, 100});
  // The items reach from 80 to 120 and from 100 to 140, so x = 115 lies in both and the one added
  // later wins. Once that is disabled, the same point has to reach the lower one.
  EXPECT_EQ(tap({115, 100}), 1);
  EXPECT_EQ(clicked.back(), upper);
  EXPECT_EQ(tap({200, 200}), 0);
  upper->setEnabled(false);
  EXPECT_EQ(tap({115, 100}), 1);
  EXPECT_NE(clicked.back(), upper);
}

TEST_F(TovMenuTest, APressEndsWhereTheFingerLifts) {
  addItem({100, 100});
  auto* other = addItem({200, 100});
  Input::press({100, 100});
  // The selection follows the finger, and the click belongs to the item under it at the release,
  // not to the one first pressed.
  Input::move({200, 100});
  EXPECT_TRUE(other->isSelected());
  Input::release({200, 100});
  EXPECT_EQ(clicked, std::vector<Ref*>{other});

  run(0.2f);
  Input::press({100, 100});
  Input::move({300, 300});
  Input::release({300, 300});
  EXPECT_EQ(clicked.size(), 1);
}

TEST_F(TovMenuTest, NoTwoPressesWithinATenthOfASecond) {
  addItem({100, 100});
  // Its item stays at the origin and covers -20 to 20, so (5, 5) hits it and misses the first
  // menu's item.
  auto* second = TovMenu::create();
  second->setPosition(0, 0);
  second->add(
      TovMenuItemSprite::create(image(40, 40), nullptr, [this](Ref* item) { clicked.push_back(item); }));
  scene()->add(second);
  press(Vec2(100, 100));
  step(0.05f);
  press(Vec2(5, 5));
  EXPECT_EQ(clicked.size(), 1);
  // Now 0.15 seconds have passed since the first press. At 0.05 the other menu refused, so the
  // pause holds for all menus together.
  step(0.1f);
  press(Vec2(5, 5));
  EXPECT_EQ(clicked.size(), 2);
}

TEST_F(TovMenuTest, TheTouchAreaStandsAroundTheAnchor) {
  auto* item = addItem({100, 100});
  // Centred on the anchor at (100, 100), the area runs from 50 to 150 both ways, far beyond the
  // picture. With the anchor in the corner it starts there and runs from 100 to 200.
  item->setTouchRect({100, 100});
  EXPECT_EQ(tap({149, 51}), 1);
  EXPECT_EQ(tap({151, 100}), 0);
  item->setAnchor(0, 0);
  EXPECT_EQ(tap({199, 101}), 1);
  EXPECT_EQ(tap({99, 99}), 0);
}

TEST_F(TovMenuTest, HiddenParentsAndDisabledMenusTakeNothing) {
  addItem({100, 100});
  scene()->setVisible(false);
  EXPECT_EQ(tap({100, 100}), 0);
  scene()->setVisible(true);
  menu->setEnabled(false);
  EXPECT_EQ(tap({100, 100}), 0);
  menu->setEnabled(true);
  // Shows that the point does hit the item, so the zeros above come from the hidden scene and the
  // disabled menu.
  EXPECT_EQ(tap({100, 100}), 1);
}

TEST_F(TovMenuTest, ItemsLineUpAroundTheMenu) {
  auto* first = addItem({});
  auto* second = addItem({});
  second->setScale(0.5f);
  second->setAnchor(0, 0);
  // Scaled sizes count: 40 + 10 + 20 = 70, so the row starts at -35 and the second item at -35 +
  // 40 + 10 = 15. In the column the upper edge is 35, the first item goes down to -5 and the
  // second from -15 to -35. The second one's corner anchor must not shift it.
  menu->alignInRow(10);
  EXPECT_EQ(first->boundingBox(), Rect(-35, -20, 40, 40));
  EXPECT_EQ(second->boundingBox(), Rect(15, -10, 20, 20));
  menu->alignInColumn(10);
  EXPECT_EQ(first->boundingBox(), Rect(-20, -5, 40, 40));
  EXPECT_EQ(second->boundingBox(), Rect(-10, -35, 20, 20));
}

// In both families of scrolling views.
TEST_F(TovMenuTest, AButtonInAListGivesWayToScrolling) {
  addItem({100, 50});
  addItem({100, 350});
  const RefPtr<ScrollView> view = ScrollView::create({200, 300});
  view->setContainerSize({200, 600});
  const RefPtr<ScrollBox> box = ScrollBox::create({200, 300});
  box->setInnerSize({200, 600});
  for (Node* list : {static_cast<Node*>(view.get()), static_cast<Node*>(box.get())}) {
    scene()->add(list);
    list->add(menu);
    // In both kinds of list the menu's parent is the inner node that scrolls, so its y tells how
    // far the list has moved.
    const auto place = [&] { return menu->parent()->position().y; };
    box->setInnerPosition({0, 0});

    run(0.2f);
    Input::press({100, 50});
    // Ten points are still a click and leave the list in place; the thirty below turn the press
    // into scrolling and drop the selection.
    Input::move({100, 60});
    Input::release({100, 60});
    EXPECT_EQ(clicked.size(), 1);
    EXPECT_EQ(place(), 0);

    run(0.2f);
    Input::press({100, 50});
    Input::move({100, 20});
    EXPECT_FALSE(menu->selectedItem());
    // Coming back doesn't press again what has scrolled away.
    Input::move({100, 50});
    Input::move({100, 20});
    Input::release({100, 20});
    EXPECT_EQ(clicked.size(), 1);
    // The inner node went down by the full 30. That puts the second item at 350 - 30 = 320, while
    // the view ends at 300.
    EXPECT_EQ(place(), -30);

    // The second item stands above the visible part.
    EXPECT_EQ(tap({100, 320}), 0);
    clicked.clear();
    scene()->remove(list);
  }
}

TEST_F(TovMenuTest, ASlowClickIsOneClickAndAHeldItemRepeatsFasterAndFaster) {
  auto* item = addItem({100, 100});
  item->setLongClick(true);
  // Counts the clicks of one hold. The wait after the release keeps the next press from being
  // refused as too early.
  const auto clicksOf = [&](float seconds) {
    const size_t before = clicked.size();
    Input::press({100, 100});
    run(seconds);
    Input::release({100, 100});
    run(0.2f);
    return clicked.size() - before;
  };
  EXPECT_EQ(clicksOf(0.05f), 1);
  EXPECT_EQ(clicksOf(0.45f), 1);
  // Up to here a press counts once, whether it is short or long enough to be a hold; the release
  // may not add a second click. The first repeat comes between 0.6 and 0.75 seconds.
  EXPECT_EQ(clicksOf(0.6f), 1);
  EXPECT_EQ(clicksOf(0.75f), 2);
  // The difference takes away the slow beginning and leaves half a second at full speed, 30 clicks
  // at 60 frames a second. Each call counts only its own clicks, so it doesn't matter which runs
  // first.
  EXPECT_EQ(clicksOf(2.5f) - clicksOf(2), 30) << "At last it clicks in every frame";
}

TEST_F(TovMenuTest, AHoldEndsWhereTheFingerLeavesTheItem) {
  addItem({100, 100})->setLongClick(true);
  // This one may repeat as well, so a hold carried over to it would show as extra clicks during
  // the second that follows.
  addItem({200, 100})->setLongClick(true);
  Input::press({100, 100});
  run(0.6f);
  Input::move({200, 100});
  run(1);
  Input::release({200, 100});
  EXPECT_EQ(clicked.size(), 1);
}

// The callback of "maximum reached" disables its own button.
TEST_F(TovMenuTest, AHeldItemStopsWhenItIsDisabled) {
  auto* item = addItem({100, 100});
  item->setLongClick(true);
  item->setCallback([&](Ref* sender) {
    clicked.push_back(sender);
    item->setEnabled(false);
  });
  Input::press({100, 100});
  // Long enough for many repeats, so a single click proves that the hold ended with the first
  // callback.
  run(2);
  Input::release({100, 100});
  EXPECT_EQ(clicked.size(), 1);
  // The images carry tags: 1 is the normal one, 2 the pressed one and 3 the disabled one.
  EXPECT_TRUE(item->find(3)->isVisible());
  EXPECT_FALSE(item->find(1)->isVisible());
}

TEST_F(TovMenuTest, ImagesFollowTheState) {
  auto* item = addItem({100, 100});
  const auto shown = [item] {
    std::string tags;
    for (const int tag : {1, 2, 3}) tags += item->find(tag)->isVisible() ? std::to_string(tag) : "";
    return tags;
  };
  EXPECT_EQ(shown(), "1");
  Input::press({100, 100});
  EXPECT_EQ(shown(), "2");
  // The pressed image grows to 1.1 times its size around its middle: 40 becomes 44, with 2 more on
  // each side.
  EXPECT_EQ(item->find(2)->boundingBox(), Rect(-2, -2, 44, 44));
  Input::release({100, 100});
  EXPECT_EQ(shown(), "1");
  item->setEnabled(false);
  EXPECT_EQ(shown(), "3");
}

TEST_F(TovMenuTest, ANewImageStaysBehindTheText) {
  auto* item = addItem({100, 100});
  Node* text = Label::createWithSystemFont("text", "", 20);
  item->add(text);
  Node* on = image(60, 50);
  // The new image takes over tag 1 and gives the item its size, but must not land after the text
  // among the children, where it would be drawn over it.
  item->setNormalImage(on);
  EXPECT_EQ(item->contentSize(), Size(60, 50));
  EXPECT_EQ(item->find(1), on);
  EXPECT_EQ(item->children().back(), text);
}

TEST_F(TovMenuTest, AScaledImageGivesAScaledItem) {
  Node* big = image(40, 40);
  big->setScale(2);
  EXPECT_EQ(TovMenuItemSprite::create(big, nullptr, nullptr)->contentSize(), Size(80, 80));
}

TEST_F(TovMenuTest, LabelItemsComeBackToTheirSize) {
  auto* item = TovMenuItemLabel::create(Label::createWithSystemFont("a text", "", 40));
  item->setScale(0.5f);
  item->setPosition(100, 100);
  menu->add(item);
  item->selected();
  run(0.2f);
  // Growth goes by the item's own scale: 0.5 * 1.2 = 0.6.
  EXPECT_FLOAT_EQ(item->scale(), 0.6f);
  item->unselected();
  // Presses again while the item is still shrinking. The scale it comes back to has to be 0.5, not
  // the one it had halfway.
  run(0.05f);
  item->selected();
  item->unselected();
  run(0.2f);
  EXPECT_FLOAT_EQ(item->scale(), 0.5f);

  item->setColor(Rgb::red);
  item->setEnabled(false);
  EXPECT_EQ(item->color(), Rgb(126, 126, 126));
  // The colour set before has to return, not a default one.
  item->setEnabled(true);
  EXPECT_EQ(item->color(), Rgb::red);

  const float width = item->width();
  item->setString("a longer text");
  EXPECT_GT(item->width(), width);
}

// What a close button does.
TEST_F(TovMenuTest, AClickMayEndItsWholePopup) {
  class Popup : public Layer {
   public:
    bool close() {
      // Leaves the tree first and touches its own member afterwards, which works only while
      // something still holds the popup during the click.
      removeFromParent();
      return ++_closed == 1;
    }

   private:
    int _closed = 0;
  };
  auto* popup = ::make<Popup>();
  menu->removeFromParent();
  popup->add(menu);
  scene()->add(popup);
  bool closed = false;
  addItem({100, 100})->setCallback([&, popup](Ref*) { closed = popup->close(); });
  // Without the fixture's reference the menu belongs to the popup alone, so closing takes it down
  // while it is still handling the press.
  menu = nullptr;
  run(0.1f);
  press(Vec2(100, 100));
  EXPECT_TRUE(closed);
}

}  // namespace
