/*
 * Presses, moves and releases fingers and checks which listeners hear of it, in which order, and
 * when a touch is cancelled instead of ended. The nodes of InputTest write what they hear to
 * `log`; a press asks the topmost listener first and goes down until one claims and swallows it.
 * DoubleClickTest puts buttons on top of each other at one place and records the clicks as
 * letters. Its subject is a second click that comes after the first has changed what lies under
 * the finger.
 */
#include "engine/input/Input.h"

#include "engine/app/Events.h"
#include "engine/base/Clock.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/ClipBox.h"
#include "engine/widgets/Button.h"
#include "tests/support/EngineTest.h"

namespace {

using Names = std::vector<std::string>;

class InputTest : public EngineTest {
 protected:
  // A node whose listener writes down what it hears and claims every touch.
  Node* add(Node* parent, const std::string& name, int z = 0) {
    Node* node = Node::create();
    parent->add(node, z, name);
    listen(node);
    return node;
  }

  TouchListener* listen(Node* node, bool swallows = true) {
    TouchListener* listener = TouchListener::create(swallows);
    // The lambdas below capture `name` by value and so get their own copy of the text, which does
    // not depend on the node.
    const std::string& name = node->name();
    listener->began = [this, name](Touch*) {
      log.push_back(name);
      return claims;
    };
    listener->moved = [this, name](Touch* touch) {
      log.push_back(name + " moved " + std::to_string(touch->finger()));
    };
    listener->ended = [this, name](Touch*) { log.push_back(name + " ended"); };
    listener->cancelled = [this, name](Touch*) { log.push_back(name + " cancelled"); };
    node->addTouchListener(listener);
    return listener;
  }

  // Who is asked when nobody claims the touch.
  Names asked() {
    // With nobody claiming, the press runs through all listeners that can hear it, and none gets
    // an end. Claiming is switched on again for the presses that follow.
    claims = false;
    press(Vec2(10, 10));
    claims = true;
    return takeLog();
  }
  Names takeLog() { return std::exchange(log, {}); }

  Names log;
  bool claims = true;
};

}  // namespace

TEST_F(InputTest, AsksInReverseDrawingOrder) {
  Node* left = add(scene(), "left");
  add(scene(), "right");
  add(left, "left child");
  add(left, "behind left", -1);
  EXPECT_EQ(asked(), (Names{"right", "left child", "left", "behind left"}));

  // The children move with their parent: the whole left branch is now asked before "right".
  left->setZ(1);
  EXPECT_EQ(asked(), (Names{"left child", "left", "behind left", "right"}));
}

TEST_F(InputTest, WhatLiesBesideTheSceneTakesTouchesOnlyForACurtain) {
  Node* node = add(scene(), "node");
  press(Vec2(-10, 10));
  EXPECT_EQ(takeLog(), Names());
  scene()->setCurtain(node);
  press(Vec2(-10, 10));
  // x = -10 lies outside the scene. The curtain takes the touch there, and the same node without
  // that role did not.
  EXPECT_EQ(takeLog(), (Names{"node", "node ended"}));
}

TEST_F(InputTest, SwallowingKeepsAClaimedTouchFromAllBelow) {
  add(scene(), "low");
  Node* high = add(scene(), "high");
  press(Vec2(10, 10));
  EXPECT_EQ(takeLog(), (Names{"high", "high ended"}));

  high->removeTouchListeners();
  TouchListener* listener = listen(high);
  listener->began = [listener](Touch*) {
    // `swallows` is read after `began` has returned, so a listener can decide during the call to
    // let a touch through. "low" then claims it too, and both hear the end.
    listener->swallows = false;
    return true;
  };
  press(Vec2(10, 10));
  EXPECT_EQ(takeLog(), (Names{"low", "high ended", "low ended"}));
}

TEST_F(InputTest, WhatCannotBeSeenIsNotAsked) {
  Node* parent = add(scene(), "parent");
  add(parent, "child");
  parent->setVisible(false);
  EXPECT_EQ(asked(), Names());

  auto* box = ClipBox::create({5, 5});
  // The box is 5 wide and high and clips what it holds, so the touch at (10, 10) misses the child
  // until the box grows to 50.
  scene()->add(box);
  add(box, "inside");
  EXPECT_EQ(asked(), Names());
  box->setContentSize({50, 50});
  EXPECT_EQ(asked(), Names{"inside"});
}

TEST_F(InputTest, EachFingerIsItsOwnTouch) {
  add(scene(), "node");
  Input::press({10, 10}, 0);
  Input::press({20, 20}, 1);
  takeLog();
  Input::move({11, 10}, 0);
  Input::move({21, 20}, 1);
  // Finger 2 was never pressed, and finger 0 has been released before its last move. Both moves
  // are ignored.
  Input::move({1, 1}, 2);
  Input::release({11, 10}, 0);
  Input::move({12, 10}, 0);
  Input::cancel(1);
  EXPECT_EQ(takeLog(), (Names{"node moved 0", "node moved 1", "node ended", "node cancelled"}));
}

TEST_F(InputTest, TouchKnowsItsWay) {
  Vec2 delta, start;
  TouchListener* listener = listen(scene());
  listener->moved = [&](Touch* touch) {
    delta = touch->delta();
    start = touch->startLocation();
  };
  Input::press({10, 10});
  Input::move({15, 10});
  Input::move({15, 30});
  Input::release({15, 30});
  // The delta is the way since the last move, from (15, 10) to (15, 30), not since the press.
  EXPECT_EQ(delta, Vec2(0, 20));
  EXPECT_EQ(start, Vec2(10, 10));
}

TEST_F(InputTest, HiddenWhileHeldIsCancelledInsteadOfClicked) {
  Node* parent = Node::create();
  scene()->add(parent);
  add(parent, "node");
  Input::press({10, 10});
  // Hiding the parent tells nobody at that moment. It is noticed with the release, which then
  // arrives as a cancel.
  parent->setVisible(false);
  Input::release({10, 10});
  EXPECT_EQ(takeLog(), (Names{"node", "node cancelled"}));
}

TEST_F(InputTest, RemovedWhileHeldIsCancelledAtOnceAndWorksWhenBack) {
  // The pointer keeps the node alive while it is off the scene. Its listener stays with it and
  // hears again once the node is back.
  const RefPtr<Node> node = add(scene(), "node");
  Input::press({10, 10});
  node->removeFromParent();
  EXPECT_EQ(takeLog(), (Names{"node", "node cancelled"}));
  Input::release({10, 10});
  EXPECT_EQ(asked(), Names());
  scene()->add(node);
  EXPECT_EQ(asked(), Names{"node"});
}

TEST_F(InputTest, AfterAskingForTheNextSceneTheOldOneIsSilent) {
  add(scene(), "door");
  Input::press({10, 10}, 1);
  takeLog();
  Scenes::replace(Scene::create());
  // The held touch is cancelled inside Scenes::replace, without a step. The old scene still
  // stands, but is not asked any more.
  EXPECT_EQ(takeLog(), Names{"door cancelled"});
  Input::release({10, 10}, 1);
  EXPECT_EQ(asked(), Names());
}

TEST_F(InputTest, HandlersMayRemoveTheirListenerNodeOrScene) {
  expectNoLeaks();
  // Ways to take away the listener that is being called, tried both when the touch begins and when
  // it ends.
  const std::function<void(Node*)> removals[] = {
      [](Node* node) { node->removeTouchListeners(); },
      [](Node* node) { node->removeFromParent(); },
      [](Node* node) { node->parent()->removeFromParent(); },
      [](Node*) { Scenes::replace(Scene::create()); },
  };
  for (const auto& remove : removals) {
    for (const bool atOnce : {true, false}) {
      add(scene(), "below");
      Node* popup = Node::create();
      scene()->add(popup);
      Node* node = Node::create();
      popup->add(node);
      // What a handler holds goes with it: reading that after the removal shows that it stayed.
      const std::string held = "a text that is too long for its own place";
      int calls = 0;
      TouchListener* listener = TouchListener::create();
      listener->began = [=, &calls](Touch*) {
        if (atOnce) remove(node);
        // Reads the captured text after the removal, while the function that holds it is still
        // running.
        calls += held.size() > 10;
        return true;
      };
      listener->ended = [=, &calls](Touch*) {
        remove(node);
        calls += held.size() > 10;
      };
      node->addTouchListener(listener);
      step();
      press(Vec2(10, 10));
      // At least one, because a listener removed in `began` may or may not hear the end.
      EXPECT_GE(calls, 1);
      EXPECT_EQ(takeLog(), Names()) << "the touch was swallowed all the same";
      step();
      // Clears "below" and what else is left, so that the next round starts empty.
      scene()->removeAll();
    }
  }
}

TEST_F(InputTest, TheOverlayIsAskedFirst) {
  add(scene(), "scene");
  Node* overlay = Node::create();
  Scenes::setOverlay(overlay);
  add(overlay, "overlay");
  EXPECT_EQ(asked(), (Names{"overlay", "scene"}));
  press(Vec2(10, 10));
  EXPECT_EQ(takeLog(), (Names{"overlay", "overlay ended"}));
}

TEST_F(InputTest, KeysGoToTheTopmostListenerThatTakesThem) {
  struct Page : Node {
    bool onKeyRelease(KeyCode key, Event*) override {
      // Counts being asked, not taking. The first key press passes `high` and reaches `low`; the
      // second is taken by `high`, so the counts are 1 and 2. `deaf` lies on top but does not
      // listen.
      ++keys;
      return takes && key == KeyCode::back;
    }
    int keys = 0;
    bool takes = false;
  };
  auto* low = make<Page>();
  auto* high = make<Page>();
  auto* deaf = make<Page>();
  for (Page* page : {low, high, deaf}) scene()->add(page);
  low->listenToKeys(true);
  high->listenToKeys(true);
  pressBack();
  high->takes = true;
  pressBack();
  EXPECT_EQ(low->keys, 1);
  EXPECT_EQ(high->keys, 2);
  EXPECT_EQ(deaf->keys, 0);
}

namespace {

class DoubleClickTest : public EngineTest {
 protected:
  using Deed = std::function<void()>;

  // All stand at the same place.
  Node* addButton(Node* window, char name, const Deed& click = nullptr) {
    Button* button = Button::create();
    button->setContentSize({100, 100});
    button->setPosition(100, 100);
    button->onClick([this, name, click](Ref*) {
      // The letter is written before the deed, which may remove this button.
      clicked += name;
      if (click) click();
    });
    window->add(button);
    return button;
  }
  Node* openWindow(char name, const Deed& click = nullptr) {
    Node* window = Node::create();
    addButton(window, name, click);
    scene()->add(window);
    return window;
  }
  std::string click(int times, float pause = 0.15f, float hold = 0) {
    // A second of rest keeps these clicks apart from those before.
    run(1);
    for (int i = 0; i < times; ++i) {
      // The presses after the first are reported as repeated ones, and it is these that may be
      // dropped.
      i == 0 ? Input::press({100, 100}) : Input::pressAgain({100, 100});
      run(hold);
      Input::release({100, 100});
      run(pause);
    }
    return std::exchange(clicked, "");
  }

  std::string clicked;
};

}  // namespace

TEST_F(DoubleClickTest, CountsAsOftenAsItMeetsTheButtonThatThePlayerSaw) {
  openWindow('a');
  EXPECT_EQ(click(3), "aaa");

  openWindow('b', [this] { openWindow('c'); });
  // The second and third press land on the new window 'c' and are dropped. After the rest, a
  // single click reaches it.
  EXPECT_EQ(click(3), "b") << "What it has opened";
  EXPECT_EQ(click(1), "c");

  // `top` is captured by reference because it gets its value only after the function has been
  // made.
  Node* top = openWindow('d', [&top] { top->removeFromParent(); });
  EXPECT_EQ(click(3), "d") << "What it has uncovered";

  openWindow('e', [] { Scenes::replace(Scene::create()); });
  EXPECT_EQ(click(2), "e");
  // The button stays where it is, yet its handler takes the double click for itself, so the
  // repeated presses do not count.
  openWindow('f', Input::takeDoubleClick);
  EXPECT_EQ(click(3), "f") << "What it has unfolded";
}

TEST_F(DoubleClickTest, MeetsTheSameButtonAlsoWhereTheWindowIsDrawnAnew) {
  Node* window = Node::create();
  scene()->add(window);
  // The function refers to itself, so a redrawn button redraws again. Each click thus meets a new
  // Button in the same window, and all three count: being the same object is not what matters.
  const Deed draw = [&] {
    window->removeAll();
    addButton(window, 'a', draw);
  };
  draw();
  EXPECT_EQ(click(3), "aaa");
}

TEST_F(DoubleClickTest, DoesNotMeetTheRowThatHasComeUnderTheMouse) {
  Node* list = Node::create();
  scene()->add(list);
  const auto show = [&](char row, const Deed& click) {
    list->removeAll();
    Node* shown = Node::create();
    // The rows differ in their name. The button of row 'b' stands at the same place as that of
    // 'a', but is not taken for the same one.
    shown->setName(std::string(1, row));
    list->add(shown);
    addButton(shown, row, click);
  };
  show('a', [&] { show('b', nullptr); });
  EXPECT_EQ(click(2), "a");
}

TEST_F(DoubleClickTest, WhoGoesOnClickingIsHeardAfterAMoment) {
  openWindow('a', [this] { openWindow('b'); });
  // The presses come about 0.4 seconds apart. The second, 0.4 after 'b' opened, is dropped, and
  // the third, at 0.8, is heard. A dropped press does not start the waiting anew.
  EXPECT_EQ(click(4, 0.4f), "abb");
}

TEST_F(DoubleClickTest, DoesNotMeetAWindowThatWasLongInLoading) {
  for (const float hold : {0.0f, 0.4f}) {
    scene()->removeAll();
    openWindow('a', [this] {
      // Stands for a second spent loading inside the click. The next press comes 0.05 seconds
      // after the release, but over a second later by the clock, and must be dropped all the same.
      // Holding the first press for 0.4 seconds changes nothing.
      Clock::advance(1);
      openWindow('b');
    });
    EXPECT_EQ(click(2, 0.05f, hold), "a") << "The first press lasts " << hold;
  }
}

TEST_F(DoubleClickTest, ADragIsNotItsFirstHalf) {
  openWindow('a');
  Input::press({100, 100});
  // Leaves the button, so the release is no click. The repeated press then has no first half and
  // counts for the new window.
  Input::move({300, 100});
  Input::release({300, 100});
  openWindow('b');
  Input::pressAgain({100, 100});
  Input::release({100, 100});
  EXPECT_EQ(clicked, "b");
}
