/*
 * Steps the engine frame by frame and checks what runs in which frame: posted functions, timers,
 * actions, input, drawing and calls to the application. `note` makes functions that write a name
 * to `log`, and `frame` runs one step of half a second and takes the log away, so an expectation
 * covers just that frame. Other tests count time, drawn frames or calls by themselves. Pausing,
 * stopping, ending and clock jumps are set off between the steps.
 */
#include <atomic>
#include <thread>

#include "engine/actions/Actions.h"
#include "engine/app/Application.h"
#include "engine/app/Engine.h"
#include "engine/app/View.h"
#include "engine/base/Clock.h"
#include "engine/device/StoreDevice.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/store/Store.h"
#include "engine/widgets/Button.h"
#include "tests/support/EngineTest.h"
#include "tests/support/FakeScreen.h"

namespace {

using Names = std::vector<std::string>;

class EngineLoopTest : public EngineTest {
 protected:
  std::function<void()> note(const std::string& name) {
    return [this, name] { log.push_back(name); };
  }
  // Leaves the log empty, so that the next call returns just what its own frame has written.
  Names frame() {
    step(0.5f);
    return std::exchange(log, {});
  }
  Names log;
};

}  // namespace

TEST_F(EngineLoopTest, OneFrameHasItsOrder) {
  scene()->run(action::forever(action::call(note("action"))));
  scene()->startTimer(
      "timer", [this](float) { note("timer")(); }, 0);
  Engine::post(note("posted"));
  EXPECT_EQ(frame(), (Names{"posted", "timer", "action"}));
}

TEST_F(EngineLoopTest, PostedFunctionsRunOnceInOrderAndNeverInsideEachOther) {
  Engine::post([this] {
    note("first")();
    // Posted while the posted functions are being run, it waits for the next frame. A function
    // that posts itself again therefore cannot hold up a frame.
    Engine::post(note("third"));
  });
  Engine::post(note("second"));
  // An empty function is accepted and skipped.
  Engine::post(nullptr);
  EXPECT_EQ(frame(), (Names{"first", "second"}));
  EXPECT_EQ(frame(), Names{"third"});
  EXPECT_EQ(frame(), Names());
}

TEST_F(EngineLoopTest, PostsComeFromAnyThread) {
  constexpr int threads = 4;
  constexpr int posts = 500;
  int last[threads] = {};
  std::atomic<int> working = threads;
  std::vector<std::thread> workers;
  for (int thread = 0; thread < threads; ++thread) {
    workers.emplace_back([&, thread] {
      for (int i = 1; i <= posts; ++i) {
        // A post counts only if it directly follows the one before it from the same thread: 3
        // after 2 gives 3, but 4 after 2 gives -1. From -1 there is no way back, as i starts at 1,
        // so one lost, doubled or swapped post shows at the end. The functions run inside step(),
        // on this thread, so `last` needs no lock.
        Engine::post([&last, thread, i] { last[thread] = last[thread] == i - 1 ? i : -1; });
      }
      --working;
    });
  }
  while (working > 0) step();
  for (std::thread& worker : workers) worker.join();
  // The last posts may have come after the loop's final step, so one more is needed to run them.
  step();
  for (const int count : last) EXPECT_EQ(count, posts);
}

TEST_F(EngineLoopTest, WhilePausedOnlyTimeStandsStill) {
  scene()->run(action::forever(action::call(note("action"))));
  scene()->startTimer(
      "timer", [this](float) { note("timer")(); }, 0);
  Engine::pause();
  // Pauses do not add up: the single resume below ends both.
  Engine::pause();
  Engine::post(note("posted"));
  EXPECT_EQ(frame(), Names{"posted"});
  Engine::resume();
  EXPECT_EQ(frame(), (Names{"timer", "action"}));
}

TEST_F(EngineLoopTest, WhileStoppedNothingRunsAndNothingIsLost) {
  scene()->startTimer(
      "timer", [this](float seconds) { note(std::to_string(seconds))(); }, 0);
  Engine::post(note("posted"));
  auto* button = Button::create();
  button->setContentSize({100, 100});
  button->onClick([this](Ref*) { note("clicked")(); });
  scene()->add(button);
  Input::press({10, 10});
  Engine::stopLoop();
  // The button was pressed before the stop, but a release that comes while the loop is stopped
  // makes no click.
  Input::release({10, 10});
  EXPECT_EQ(frame(), Names());
  Engine::startLoop();
  // The posted function has waited. The timer gets the 0.5 seconds of this frame alone, not those
  // of the frame that was stepped while stopped.
  EXPECT_EQ(frame(), (Names{"posted", std::to_string(0.5f)}));
}

TEST_F(EngineLoopTest, ActionsFirstStepNeverComesInsideTheCallThatStartsThem) {
  scene()->run(action::call([this] {
    note("outer")();
    // Started from within a running action, it has its first step one frame later.
    scene()->run(action::call(note("inner")));
  }));
  EXPECT_EQ(frame(), Names{"outer"});
  EXPECT_EQ(frame(), Names{"inner"});

  // Started earlier in a frame, it begins in it, but that frame's time is not its own.
  Engine::post([this] {
    scene()->run(
        action::sequence(action::call(note("now")), action::wait(0.5f), action::call(note("later"))));
  });
  // If this frame's 0.5 seconds counted for the new action, the wait would be over at once and
  // "later" would come here too.
  EXPECT_EQ(frame(), Names{"now"});
  EXPECT_EQ(frame(), Names{"later"});
}

TEST_F(EngineLoopTest, ActionsMayStopThemselvesRemoveTheirNodeOrReplaceTheScene) {
  expectNoLeaks();
  // Ways to end an action from inside its own call. Replacing the scene stands last, because the
  // rounds before it go on using the current scene.
  const std::function<void(Node*)> ends[] = {
      [](Node* node) { node->stopActions(); },
      [](Node* node) { node->removeFromParent(); },
      [](Node* node) { node->parent()->removeFromParent(); },
      [](Node*) { Scenes::replace(Scene::create()); },
  };
  for (const auto& end : ends) {
    Node* parent = Node::create();
    Node* node = Node::create();
    scene()->add(parent);
    parent->add(node);
    // The first call ends the action while its sequence is being stepped. The short step reaches
    // that call, and the step of 5 seconds would get past the wait to the failure if anything
    // still ran. The lambda holds its own copy of `end`.
    node->run(action::forever(action::sequence(action::call([=] { end(node); }), action::wait(0.1f),
                                               action::call([] { ADD_FAILURE() << "went on"; }))));
    step(0.01f);
    step(5);
  }
}

TEST_F(EngineLoopTest, ActionsAreKnownByTagAndEndOneByOne) {
  Node* node = Node::create();
  scene()->add(node);
  TimedAction* first = node->run(action::wait(1), 1);
  node->run(action::wait(1), 2);
  EXPECT_EQ(node->action(1), first);
  node->stopAction(1);
  EXPECT_EQ(node->action(1), nullptr);
  EXPECT_EQ(node->actionCount(), 1);
  node->stopAction(2);
  EXPECT_EQ(node->actionCount(), 0);

  // Run again while it runs, an action starts anew.
  RefPtr<TimedAction> kept = action::wait(1);
  node->run(kept);
  step(0.9f);
  // The count stays at one, as the same action is restarted and not added twice. Its time starts
  // at zero: 0.9 seconds after the restart it still runs, though 1.8 have passed in all, and the
  // next 0.2 end it.
  node->run(kept);
  EXPECT_EQ(node->actionCount(), 1);
  step(0.9f);
  EXPECT_EQ(node->actionCount(), 1);
  step(0.2f);
  EXPECT_EQ(node->actionCount(), 0);
}

TEST_F(EngineLoopTest, TheWholeDesignAreaIsVisibleAtOneScale) {
  View::setDesignSize({});
  View::setFrameSize({1080, 1920});
  EXPECT_EQ(View::windowSize(), Size(1080, 1920));
  View::setDesignSize({540, 900});
  // The smaller of 1080 / 540 = 2 and 1920 / 900 = 2.13 is taken, so all of the design area fits.
  EXPECT_EQ(View::scale(), 2);
  EXPECT_EQ(View::windowSize(), Size(540, 900));
  // At scale 2 the area is 1800 pixels high, which leaves 60 above and 60 below. Pixels count down
  // from the top and points up from the bottom, so pixel row 60 is the area's upper edge, 900.
  EXPECT_EQ(View::toPoints({0, 60}), Vec2(0, 900));
  EXPECT_EQ(View::toPixels({540, 0}), Vec2(1080, 1860));
  // Layers keep to the design area in a window of another shape.
  View::setFrameSize({1080, 900});
  // Now the height decides and the scale is 1. The area is 540 wide, with 270 pixels free on
  // either side.
  EXPECT_EQ(View::toPoints({270, 900}), Vec2(0, 0));
  EXPECT_EQ(ColorLayer::create()->contentSize(), Size(540, 900));
}

TEST_F(EngineLoopTest, WhatNobodySeesRunsOnUndrawnAndSilent) {
  EngineSetup setup;
  // The references stay good after the setup is moved into the engine, since only the owning
  // pointers move and not the devices.
  auto& window = static_cast<FakeScreen&>(*(setup.screen = std::make_unique<FakeScreen>()));
  auto& speakers = static_cast<FakeAudio&>(*(setup.audio = std::make_unique<FakeAudio>()));
  Engine::start(std::move(setup));
  Scenes::replace(Scene::create());
  step();
  scene()->startTimer(
      "timer", [this](float) { note("timer")(); }, 0);
  for (const bool seen : {true, false, true}) {
    window.seen = seen;
    const int drawn = window.drawn;
    EXPECT_EQ(frame(), Names{"timer"});
    // `seen` adds 1 or 0: an unseen window's frame runs its timers but draws nothing.
    EXPECT_EQ(window.drawn, drawn + seen);
    EXPECT_EQ(speakers.muted, !seen);
  }
}

TEST_F(EngineLoopTest, WhatIsSavedOnTheWayToTheBackgroundReachesTheDisk) {
  struct Disk : StoreDevice {
    explicit Disk(int& writes) : writes(writes) {}
    void load(const std::function<void(std::string, std::string)>&) override {}
    // Returns true for success, as the count is not zero after adding one.
    bool write(const std::vector<Change>&) override { return ++writes; }
    int& writes;
  };
  int writes = 0;
  Store::open(std::make_unique<Disk>(writes));
  Store::setInteger("gold", 5);
  Store::flush();
  // Stops the loop right after the flush. The write must still reach the device, and just once.
  Engine::stopLoop();
  step();
  EXPECT_EQ(writes, 1);
  Store::close();
}

namespace {
struct Game : Application {
  // Counts the launch also when it is refused, since the counter is raised first and is not zero.
  bool onLaunch() override { return ++launched && launches; }
  void onBackground() override { ++left; }
  bool launches = true;
  int launched = 0;
  int left = 0;
};
}  // namespace

TEST_F(EngineLoopTest, RunsUntilTheApplicationEndsAlsoWhilePaused) {
  Game game;
  Engine::pause();
  // The end is posted from a posted function and so comes a frame later. The loop has to go on
  // running posts while paused, or run() would not return.
  Engine::post([] { Engine::post(Engine::end); });
  Engine::run();
  EXPECT_TRUE(Engine::isEnding());
  EXPECT_EQ(game.left, 1);

  game.launches = false;
  // Nothing posts an end this time: the refused launch alone makes run() return, and onBackground
  // is not called.
  Engine::run();
  EXPECT_EQ(game.launched, 2);
  EXPECT_EQ(game.left, 1);
}

TEST_F(EngineLoopTest, ANewApplicationReplacesTheFirst) {
  EXPECT_EQ(Application::current(), nullptr);
  auto first = std::make_unique<Game>();
  auto second = std::make_unique<Game>();
  // The first one goes after the second has taken its place, and must not clear the current
  // application.
  first = nullptr;
  EXPECT_EQ(Application::current(), second.get());
  second = nullptr;
  EXPECT_EQ(Application::current(), nullptr);
}

TEST_F(EngineLoopTest, AClockThatJumpsBetweenTwoFramesIsReportedAndNotCaughtUp) {
  struct Sleeper : Application {
    bool onLaunch() override { return true; }
    void onClockJump(int64_t seconds) override { jumps.push_back(seconds); }
    std::vector<int64_t> jumps;
  } application;
  float passed = 0;
  scene()->startTimer(
      "timer", [&passed](float seconds) { passed += seconds; }, 0);
  const auto moveClock = [this](int seconds) { setTime(Clock::seconds() + seconds); };

  // Neither a slow frame nor the time of a stopped loop is a jump.
  step(100);
  moveClock(5);
  step(1);
  Engine::stopLoop();
  moveClock(900);
  Engine::startLoop();
  step(1);
  for (const int jump : {3600, -600}) {
    // Moves the clock apart from the time that the frames count, forwards and then backwards.
    moveClock(jump);
    step(3600);
  }
  step(1);
  EXPECT_EQ(application.jumps, (std::vector<int64_t>{3600, -600}));
  // 100 + 1 + 1 + 1 seconds. The two frames in which a jump is noticed give the timer nothing,
  // although they are stepped by 3600.
  EXPECT_EQ(passed, 103);
}
