/*
 * Checks how actions change a node over time, by running them and stepping through frames of
 * chosen length. The fixture offers one node at (100, 50) in the scene, and count(), whose action
 * raises calls by one. The expected positions and numbers follow from the lengths of the steps.
 * Probe takes the place of a real action and logs what is done to it, down to its destruction.
 * Other tests cover long frames, rounding over hours, and callbacks that stop or restart the
 * sequence they belong to.
 */
#include "engine/actions/Actions.h"

#include "tests/support/EngineTest.h"

namespace {

class ActionsTest : public EngineTest {
 protected:
  ActionsTest() {
    node = Node::create();
    node->setPosition(100, 50);
    scene()->add(node);
  }
  TimedAction* count() {
    return action::call([this] { ++calls; });
  }

  // Held here, so that the node lives on when a test takes it out of the scene.
  RefPtr<Node> node;
  int calls = 0;
};

// Says what happens to it.
class Probe : public TimedAction {
 public:
  // The log is kept by reference and written to even by the destructor, so it must outlive the
  // probe.
  explicit Probe(std::vector<std::string>& log) : _log(log) {}
  ~Probe() override { _log.push_back(_target ? "destroyed with target" : "destroyed"); }
  void start(Node* target) override {
    TimedAction::start(target);
    _log.push_back("start");
  }
  // Cut to two decimals: 0.5 is written as 0.500000 and logged as 0.50.
  void step(float progress) override { _log.push_back(std::to_string(progress).substr(0, 4)); }
  void stop() override {
    TimedAction::stop();
    _log.push_back("stop");
  }
  // There is no copy to be had, so a probe must not be put where its copy would run.
  TimedAction* clone() const override { return nullptr; }

 private:
  std::vector<std::string>& _log;
};

}  // namespace

TEST_F(ActionsTest, ChangesLeadExactlyToTheirEnd) {
  struct Case {
    const char* name;
    // Held, so that the actions of later cases outlast the steps of earlier ones.
    RefPtr<TimedAction> action;
    std::function<Vec2()> value;
    // Expected after half of the second, within 0.001. The end is compared exactly, so an action
    // has to land on its target and may not just add up small changes.
    Vec2 half;
    Vec2 end;
  };
  const auto position = [this] { return node->position(); };
  const auto scale = [this] { return Vec2(node->scaleX(), node->scaleY()); };
  const auto opacity = [this] { return Vec2(node->opacity(), 0); };
  // The halves follow from the curves. jumpTo is at its peak, 50 + 40 = 90, while jumpBy is
  // between its two jumps, at 50 + 5. For bezierTo, y is (50 + 3 * 450 + 3 * 450 + 50) / 8 = 350.
  // easeIn with 3 has done 0.5 * 0.5 * 0.5 = 0.125 of 80, so x is 110; easeOut with 2 has done the
  // square root of 0.5, so x is 156.569. fadeOut rounds 127.5 up to 128.
  const Case cases[] = {
      {"moveTo", action::moveTo(1, {0.1f, 0.3f}), position, {50.05f, 25.15f}, {0.1f, 0.3f}},
      {"moveBy", action::moveBy(1, {20, -10}), position, {110, 45}, {120, 40}},
      {"jumpTo", action::jumpTo(1, {300, 50}, 40, 1), position, {200, 90}, {300, 50}},
      {"jumpBy", action::jumpBy(1, {0, 10}, 40, 2), position, {100, 55}, {100, 60}},
      {"bezierTo", action::bezierTo(1, {100, 450}, {300, 450}, {300, 50}), position, {200, 350}, {300, 50}},
      {"scaleTo", action::scaleTo(1, 0.3f), scale, {0.65f, 0.65f}, {0.3f, 0.3f}},
      {"scaleTo x y", action::scaleTo(1, 3, 0), scale, {2, 0.5f}, {3, 0}},
      {"rotateBy", action::rotateBy(1, 90), [this] { return Vec2(node->rotation(), 0); }, {45, 0}, {90, 0}},
      {"fadeOut", action::fadeOut(1), opacity, {128, 0}, {0, 0}},
      {"fadeTo", action::fadeTo(1, 55), opacity, {155, 0}, {55, 0}},
      {"tintTo",
       action::tintTo(1, {55, 255, 5}),
       [this] { return Vec2(node->color().r, node->color().b); },
       {155, 130},
       {55, 5}},
      {"resizeTo",
       action::resizeTo(1, {30, 10}),
       [this] { return Vec2(node->width(), node->height()); },
       {15, 5},
       {30, 10}},
      {"placeAt", action::placeAt({7, 8}), position, {7, 8}, {7, 8}},
      {"easeIn", action::easeIn(action::moveBy(1, {80, 0}), 3), position, {110, 50}, {180, 50}},
      {"easeOut", action::easeOut(action::moveBy(1, {80, 0}), 2), position, {156.569f, 50}, {180, 50}},
      {"easeInOut", action::easeInOut(action::moveBy(1, {80, 0}), 10), position, {140, 50}, {180, 50}},
      {"easeSineOut", action::easeSineOut(action::moveBy(1, {80, 0})), position, {156.569f, 50}, {180, 50}},
  };
  for (const Case& test : cases) {
    // A copy goes the same way, whatever has become of the original.
    for (TimedAction* action : Vector<TimedAction*>{test.action, test.action->clone()}) {
      SCOPED_TRACE(test.name);
      // The run before has left its end values, and the expected halves count from this state.
      node->setPosition(100, 50);
      node->setScale(1);
      node->setRotation(0);
      node->setOpacity(255);
      node->setColor(Rgb::white);
      node->setContentSize({});
      node->run(action);
      step(0.5f);
      EXPECT_NEAR(test.value().x, test.half.x, 0.001);
      EXPECT_NEAR(test.value().y, test.half.y, 0.001);
      step(0.5f);
      EXPECT_EQ(test.value(), test.end);
      EXPECT_EQ(node->actionCount(), 0);
    }
  }
}

TEST_F(ActionsTest, NothingHappensInsideTheCallThatStartsAnAction) {
  node->run(count());
  EXPECT_EQ(calls, 0);
  // Even a frame of no length runs what is due.
  step(0);
  EXPECT_EQ(calls, 1);

  // Started by an action, it waits for the next frame.
  node->run(action::call([this] { node->run(count()); }));
  // The outer callback runs in this frame and starts the count, which has to wait however long the
  // frame is.
  step(1);
  EXPECT_EQ(calls, 1);
  step(0);
  EXPECT_EQ(calls, 2);
}

TEST_F(ActionsTest, SequencesDontDrift) {
  // 0.3 s are no whole number of frames, and each round has three parts.
  node->run(action::forever(action::sequence(action::wait(0.1f), action::wait(0.2f), count())));
  // 300 seconds in rounds of 0.3 make 1000. If the rest of a frame were dropped at the end of a
  // part, the count could fall behind.
  for (int frame = 0; frame < 60 * 300; ++frame) step(1 / 60.0f);
  EXPECT_NEAR(calls, 1000, 1);
}

TEST_F(ActionsTest, ShortFramesAddUpOverHours) {
  node->run(action::moveTo(7200, {7300, 50}));
  // One hour of a two-hour move, at one unit per second, leads to 100 + 3600 = 3700. Near 3600
  // neighbouring floats lie about 0.00024 apart, so adding 1/60 to a plain float could be off by
  // 0.7 percent each time.
  for (int frame = 0; frame < 60 * 3600; ++frame) node->action(Node::noTag)->advance(1 / 60.0f);
  EXPECT_NEAR(node->position().x, 3700, 0.1);
}

TEST_F(ActionsTest, ALongFrameRunsTheWholeSequence) {
  node->run(action::sequence(
      action::moveBy(1, {10, 0}), count(),
      action::together(action::moveBy(2, {0, 10}), action::sequence(action::wait(1), count())),
      action::moveBy(4, {80, 0})));
  // The first move takes 1 second and the group 2, with one count after the move and one inside
  // the group. That leaves 1 of the 4 seconds of the last move: x is 100 + 10 + 20.
  step(4);
  EXPECT_EQ(calls, 2);
  EXPECT_EQ(node->position(), Vec2(130, 60));  // a quarter of the last move
  step(5000);
  EXPECT_EQ(node->position(), Vec2(190, 60));
  EXPECT_EQ(node->actionCount(), 0);
}

TEST_F(ActionsTest, ARunningActionCanBeAdvancedByHours) {
  node->run(action::bezierTo(7200, {100, 450}, {300, 450}, {300, 50}))->advance(3600);
  EXPECT_EQ(node->position(), Vec2(200, 350));

  // Also past its end, where a callback may stop it.
  node->run(action::sequence(action::call([this] { node->stopActions(); }), count()))->advance(3600);
  // The first callback stops the sequence inside advance(), and the seconds left over must not
  // carry it on to the count.
  EXPECT_EQ(calls, 0);
}

TEST_F(ActionsTest, RepeatsMakeOneRoundAFrame) {
  node->run(action::repeat(count(), 0));
  // With zero rounds not even the first one runs.
  step(1);
  EXPECT_EQ(calls, 0);

  node->run(action::repeat(count(), 3));
  for (int expected : {1, 2, 3, 3}) {
    step(1);
    EXPECT_EQ(calls, expected);
  }

  // At once, then every second; a long frame is not caught up, but the beat stays.
  calls = 0;
  node->run(action::forever(action::sequence(count(), action::wait(1))));
  // The second call falls at 1 second. The frame of 10.25 seconds brings one call instead of ten,
  // but leaves the beat 0.25 into its round; 0.5 and 0.25 more complete that round, and the fourth
  // call comes.
  const std::pair<float, int> frames[] = {{0, 1}, {0.5f, 1}, {0.5f, 2}, {10.25f, 3}, {0.5f, 3}, {0.25f, 4}};
  for (const auto& [seconds, expected] : frames) {
    step(seconds);
    EXPECT_EQ(calls, expected);
  }
}

TEST_F(ActionsTest, ACallbackMayEndItsOwnSequence) {
  const auto stopAll = [this] { node->stopActions(); };
  const auto removeNode = [this] { node->removeFromParent(); };
  for (const std::function<void()>& end :
       {std::function<void()>(stopAll), std::function<void()>(removeNode)}) {
    // Made anew for each shape. The count after the end must not be reached, nor a further round
    // or the neighbour in together(), so calls stays at 1.
    const auto steps = [&] { return action::sequence(count(), action::call(end), count()); };
    for (TimedAction* action :
         Vector<TimedAction*>{steps(), action::forever(steps()), action::together(steps(), count()),
                              action::easeIn(action::sequence(action::repeat(steps(), 2), count()), 2)}) {
      // In the rounds with removeNode the callback has taken the node out of the scene.
      if (!node->parent()) scene()->add(node);
      calls = 0;
      node->run(action);
      step(1);
      // A second frame shows that nothing goes on afterwards.
      step(1);
      EXPECT_EQ(calls, 1);
      EXPECT_EQ(node->actionCount(), 0);
    }
  }
}

TEST_F(ActionsTest, ACallbackMayRunItsOwnSequenceAgain) {
  // Declared first, so that the callback can refer to it. A RefPtr copied into the callback would
  // make the sequence hold itself.
  RefPtr<TimedAction> sequence;
  sequence = action::sequence(action::call([&] {
                                if (++calls < 3) node->run(sequence);
                              }),
                              action::moveBy(0, {1, 0}));
  node->run(sequence);
  for (int i = 0; i < 5; ++i) step();
  EXPECT_EQ(calls, 3);
  // Running the sequence again begins it from the front, so the first two rounds never reach the
  // move. Only the third does, and x rises once, to 101.
  EXPECT_EQ(node->position(), Vec2(101, 50));
}

TEST_F(ActionsTest, MovesByAnAmountAddToWhatChangesMeanwhile) {
  node->run(action::moveBy(1, {100, 0}));
  node->run(action::jumpBy(1, {0, 100}, 20, 1));
  step(0.5f);
  node->setPosition(0, 0);
  step(0.5f);
  // After half the time the jump has added 50 + 20 to y, with 20 as its peak. From (0, 0) the
  // second half adds the other 50 to x and 100 - 70 = 30 to y.
  EXPECT_EQ(node->position(), Vec2(50, 30));
}

TEST_F(ActionsTest, TheWayBackLeadsToTheStart) {
  for (TimedAction* way :
       Vector<TimedAction*>{action::moveBy(0.3f, {0.1f, 15}), action::jumpBy(0.3f, {0.1f, 15}, 15, 1),
                            action::easeIn(action::moveBy(0.3f, {0.1f, 15}), 3)}) {
    node->run(action::forever(action::sequence(way, way->reverse())));
    // 60 seconds make a hundred rounds of 0.3 there and 0.3 back. An error left by each round
    // would add up and show.
    for (int frame = 0; frame < 600; ++frame) step(0.1f);
    EXPECT_NEAR(node->position().x, 100, 0.0001);
    EXPECT_NEAR(node->position().y, 50, 0.0001);
    node->stopActions();
  }
}

TEST_F(ActionsTest, BlinkingEndsAsItBegan) {
  node->run(action::blink(1, 2));
  // Two blinks in a second change the node every 0.25 seconds, beginning with hidden. The looks
  // fall at 0.2, 0.45, 0.7 and 0.95, shortly before each change.
  for (const bool visible : {false, true, false, true}) {
    step(0.2f);
    EXPECT_EQ(node->isVisible(), visible);
    step(0.05f);
  }
  EXPECT_TRUE(node->isVisible());
}

TEST_F(ActionsTest, StartStepStop) {
  std::vector<std::string> log;
  const auto probe = [&] {
    auto* made = new Probe(log);
    made->initWithDuration(1);
    made->autorelease();
    return made;
  };
  const std::vector<std::string> whole = {"start", "0.50", "1.00", "stop"};

  // Held, because the same probe runs twice and must log the same both times.
  RefPtr<Probe> kept = probe();
  for (int run = 0; run < 2; ++run) {
    log.clear();
    node->run(kept);
    step(0.5f);
    // Longer than what is left, yet the progress must end at 1.00.
    step(3);
    EXPECT_EQ(log, whole);
  }

  // Taken off before its end, also as a part of others, it goes without stop.
  log.clear();
  node->run(action::forever(action::sequence(probe(), probe())));
  step(0.5f);
  node->stopActions();
  step();
  // The second probe never started, so it has no target when it goes.
  EXPECT_EQ(log, (std::vector<std::string>{"start", "0.50", "destroyed with target", "destroyed"}));
}
