/*
 * Checks the order in which scenes enter, leave and die when they are replaced, pushed, popped or
 * faded. A call that changes the scene only asks for the switch, which takes place during the next
 * step, after the running scene's actions and timers. Pages write marks into one shared log: + for
 * entered, ! for the transition finished, - for left and ~ for destroyed. The helper frame runs a
 * step and empties the log, so a comparison covers just what came since the last one.
 */
#include "engine/app/Scenes.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Scene.h"
#include "tests/support/EngineTest.h"

namespace {

using Names = std::vector<std::string>;

class ScenesTest : public EngineTest {
 protected:
  // Writes down its life.
  struct Page : Scene {
    ~Page() override { log->push_back("~" + name()); }
    void onEnter() override {
      Scene::onEnter();
      log->push_back("+" + name());
    }
    void onEnterTransitionDidFinish() override {
      Scene::onEnterTransitionDidFinish();
      log->push_back("!" + name());
      if (shown) shown();
    }
    void onExit() override {
      Scene::onExit();
      log->push_back("-" + name());
    }
    // Shared, so that a page that outlives the fixture still has a log to write to in its
    // destructor.
    std::shared_ptr<Names> log;
    std::function<void()> shown;
  };

  Page* page(const std::string& name) {
    auto* page = make<Page>();
    page->log = log;
    page->setName(name);
    return page;
  }
  // What one frame brings.
  Names frame(float seconds = 0.1f) {
    step(seconds);
    return std::exchange(*log, {});
  }

  std::shared_ptr<Names> log = std::make_shared<Names>();
};

}  // namespace

TEST_F(ScenesTest, SwitchesAfterTheCallThatAskedForIt) {
  Scenes::replace(page("a"));
  EXPECT_EQ(frame(), (Names{"+a", "!a"}));

  Node* old = scene();
  old->run(action::call([&] {
    Scenes::replace(page("b"));
    // The old scene is whole until the callback has returned.
    old->add(Node::create());
    EXPECT_EQ(scene(), old);
    EXPECT_TRUE(log->empty());
  }));
  EXPECT_EQ(frame(), (Names{"-a", "+b", "!b", "~a"}));
}

TEST_F(ScenesTest, TheSceneBelowStandsStillAndComesBack) {
  Scenes::replace(page("a"));
  frame();
  int beats = 0;
  scene()->startTimer(
      "beat", [&](float) { ++beats; }, 0);
  Scenes::push(page("b"));
  EXPECT_EQ(frame(), (Names{"-a", "+b", "!b"}));
  frame();
  // The switch comes after the timers of its frame, so the push still lets one beat through and
  // the frame after it none.
  EXPECT_EQ(beats, 1);
  Scenes::pop();
  EXPECT_EQ(frame(), (Names{"-b", "+a", "!a", "~b"}));
  frame();
  EXPECT_EQ(beats, 2);
  Scenes::pop();  // the last one stays
  EXPECT_EQ(frame(), Names());
}

TEST_F(ScenesTest, PopToRootEndsAllOthersAndShowsTheRootAgain) {
  Page* root = page("root");
  Scenes::replace(root);
  frame();
  Scenes::push(page("a"));
  frame();
  Scenes::push(page("b"));
  frame();
  // As a start-up chain does it: the root opens the next scene each time it is shown.
  root->shown = [this] { Scenes::push(page("splash")); };
  Engine::pause();
  Scenes::popToRoot();
  const Names log = frame();
  EXPECT_EQ(Names(log.begin(), log.begin() + 3), (Names{"-b", "+root", "!root"}));
  EXPECT_THAT(log, testing::IsSupersetOf({"~a", "~b"}));
  // Asked for once more before the next scene came up, the chain starts anew all the same.
  Scenes::popToRoot();
  // The root is already on top, so it does not leave and enter again. It only reports being shown,
  // which asks anew for the splash that this popToRoot had called off.
  EXPECT_EQ(frame().front(), "!root");
  EXPECT_EQ(frame(), (Names{"-root", "+splash", "!splash"}));
}

TEST_F(ScenesTest, BothScenesLiveDuringAFade) {
  Scenes::replace(page("a"));
  frame();
  Scenes::replace(page("b"), 0.2f);
  EXPECT_EQ(frame(), Names{"+b"});
  EXPECT_EQ(scene()->name(), "b");
  EXPECT_EQ(frame(), Names());
  EXPECT_EQ(frame(), (Names{"-a", "!b", "~a"}));

  // A switch during a fade ends it.
  Scenes::replace(page("c"), 5);
  frame();
  Scenes::replace(page("d"));
  const Names log = frame();
  // The fade to c was still running, so b had not left yet, and both have to leave before d
  // enters.
  EXPECT_EQ(Names(log.begin(), log.begin() + 4), (Names{"-b", "-c", "+d", "!d"}));
}

TEST_F(ScenesTest, TheOverlayStaysAboveEveryScene) {
  Node* overlay = Node::create();
  Scenes::setOverlay(overlay);
  EXPECT_TRUE(overlay->isRunning());
  Scenes::replace(page("a"));
  frame();
  EXPECT_TRUE(overlay->isRunning());
  // Keeps the node alive, as it is asked once more after Scenes has let it go.
  const RefPtr<Node> keep(overlay);
  Scenes::setOverlay(nullptr);
  EXPECT_FALSE(overlay->isRunning());
  EXPECT_EQ(Scenes::overlay(), nullptr);
}
