/*
 * Starts timers on nodes and other objects, steps frames of known length and checks how often and
 * with what time they call back. The callback from note stores the seconds that it is given, and
 * callsPerFrame turns the growth of that list into a count for each frame. A timer is known by its
 * object and its name, and several tests rest on that pair.
 */
#include "engine/app/Timers.h"

#include "tests/support/EngineTest.h"

namespace {

class TimersTest : public EngineTest {
 protected:
  TimersTest() : node(Node::create()) { scene()->add(node); }

  std::function<void(float)> note() {
    return [this](float seconds) { calls.push_back(seconds); };
  }
  // One frame for each time; gives back how many calls each brought.
  std::vector<int> callsPerFrame(const std::vector<float>& frames) {
    std::vector<int> counts;
    for (const float seconds : frames) {
      const size_t before = calls.size();
      step(seconds);
      counts.push_back(static_cast<int>(calls.size() - before));
    }
    return counts;
  }

  RefPtr<Node> node;
  std::vector<float> calls;
};

using Counts = std::vector<int>;

}  // namespace

TEST_F(TimersTest, CallsAfterTheDelayAndThenEveryInterval) {
  struct Case {
    const char* what;
    float interval;
    int times;
    float delay;
    Counts expected;  // over frames of half a second
  };
  // A delay of -1 stands for one interval. With a delay of 0 the first call comes in the first
  // frame, at 0.5 seconds, but the next at 1.0 and not 1.5, as the beat counts from the start.
  const Case cases[] = {
      {"every frame", 0, Timers::forever, -1, {1, 1, 1, 1, 1, 1}},
      {"after one interval", 1, Timers::forever, -1, {0, 1, 0, 1, 0, 1}},
      {"after its own delay", 1, Timers::forever, 0.5f, {1, 0, 1, 0, 1, 0}},
      {"with the next frame, then on the beat", 1, Timers::forever, 0, {1, 1, 0, 1, 0, 1}},
      {"a number of times", 0.5f, 2, -1, {1, 1, 0, 0, 0, 0}},
      {"once", 0, 1, 2, {0, 0, 0, 1, 0, 0}},
      {"never", 0, 0, -1, {0, 0, 0, 0, 0, 0}},
  };
  for (const Case& test : cases) {
    calls.clear();
    // A running timer ignores a second start, so the one from the last case has to go first.
    node->stopTimers();
    node->startTimer("timer", note(), test.interval, test.times, test.delay);
    EXPECT_TRUE(calls.empty()) << test.what;
    EXPECT_EQ(callsPerFrame({0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f}), test.expected) << test.what;
  }
}

TEST_F(TimersTest, TellsTheTimeReallyPassedAndCatchesNothingUp) {
  node->startTimer("timer", note(), 1);
  // The first frame spans three intervals but brings one call, which is told 3.5 seconds. The next
  // call is told 0.25 + 0.75 = 1.
  EXPECT_EQ(callsPerFrame({3.5f, 0.25f, 0.75f}), (Counts{1, 0, 1}));
  EXPECT_EQ(calls, (std::vector<float>{3.5f, 1}));
}

TEST_F(TimersTest, KeepsItsBeatOverManyFrames) {
  node->startTimer("timer", note(), 1);
  run(60);
  // Small rounding errors in the frame times must not add up to a lost or an extra call.
  EXPECT_EQ(calls.size(), 60u);
}

TEST_F(TimersTest, StartingARunningTimerChangesNothing) {
  node->startTimer("timer", note(), 1);
  step(0.5f);
  // The name is taken, so neither the new callback nor its interval of 0 is used, and the half
  // second already waited still counts.
  node->startTimer(
      "timer", [](float) { ADD_FAILURE(); }, 0);
  step(0.5f);
  EXPECT_EQ(calls.size(), 1u);
  node->stopTimer("nobody");
  EXPECT_TRUE(node->isTimerRunning("timer"));
}

TEST_F(TimersTest, MayStopAndStartItselfInsideItsCall) {
  node->startTimer(
      "timer",
      [this](float) {
        calls.push_back(0);
        node->stopTimer("timer");
        // The first call replaces its own timer under the same name. The new one waits a full
        // second from here, so the second frame is empty and the third brings its call.
        if (calls.size() < 2) node->startTimer("timer", note(), 1);
      },
      0);
  EXPECT_EQ(callsPerFrame({0.5f, 0.5f, 0.5f}), (Counts{1, 0, 1}));
}

TEST_F(TimersTest, WhatACallStopsIsNotCalledInTheSameFrame) {
  Node* other = Node::create();
  scene()->add(other);
  // The first callback removes the node whose timer is due later in the same frame.
  node->startTimer(
      "first", [other](float) { other->removeFromParent(); }, 0);
  other->startTimer(
      "second", [](float) { ADD_FAILURE(); }, 0);
  step();
}

TEST_F(TimersTest, WaitsWhileTheNodeIsNotOnScreen) {
  const RefPtr<Node> late = Node::create();
  late->startTimer("timer", note(), 1);
  // These five seconds don't count. After the node is added, the timer still needs its whole
  // second.
  step(5);
  EXPECT_TRUE(calls.empty());
  scene()->add(late);
  EXPECT_EQ(callsPerFrame({0.5f, 0.5f}), (Counts{0, 1}));
}

TEST_F(TimersTest, EndsWithAnyObject) {
  struct Manager : Ref {};
  auto manager = RefPtr<Manager>::adopt(new Manager());
  Timers::start(manager, "timer", note(), 0);
  step();
  EXPECT_EQ(calls.size(), 1u);
  // Drops the last reference. A timer doesn't keep its object alive, so it ends here and the step
  // brings no call.
  manager = nullptr;
  step();
  EXPECT_EQ(calls.size(), 1u);
}

TEST_F(TimersTest, UpdateRunsOnceAFrameUntilStopped) {
  struct Counter : Node {
    void update(float) override {
      if (++updates == 2) stopUpdate();
    }
    int updates = 0;
  };
  auto* counter = make<Counter>();
  scene()->add(counter);
  counter->startUpdate();
  // A second start must not bring a second update in each frame.
  counter->startUpdate();
  step();
  EXPECT_EQ(counter->updates, 1);
  EXPECT_TRUE(counter->isUpdating());
  step();
  step();
  EXPECT_EQ(counter->updates, 2);
  EXPECT_FALSE(counter->isUpdating());
}

TEST_F(TimersTest, StoppingEverythingLeavesTheLayerWorking) {
  node->startTimer("timer", note(), 0);
  Timers::stopEverything();
  node->startTimer("timer", note(), 0);
  bool posted = false;
  Engine::post([&] { posted = true; });
  step();
  // The timer from before is gone, or there would be two calls. The same name can start again at
  // once.
  EXPECT_EQ(calls.size(), 1u);
  EXPECT_TRUE(posted);
}
