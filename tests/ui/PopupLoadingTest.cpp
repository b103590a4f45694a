/*
 * Checks the spinner that blocks input while the game waits, together with its lock and upgrade
 * variants. Showing and hiding are static calls that count how often the spinner is needed, and
 * that count outlives a single popup. The tests therefore pair the calls in different ways, and
 * the fixture clears what is left at the end.
 */
#include "game/ui/popups/PopupLoading.h"

#include "engine/widgets/Button.h"
#include "game/core/TextManager.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"
#include "game/ui/popups/PopupToast.h"
#include "tests/support/GameTest.h"

namespace {

class PopupLoadingTest : public GameTest {
 protected:
  // A forced hide ignores the count. It comes before the scene is torn down, so that nothing
  // carries over into the next test.
  void TearDown() override {
    PopupLoading::hide(true);
    PopupLoadingSequentialUpgrade::hide(true);
    GameTest::TearDown();
  }
};

TEST_F(PopupLoadingTest, AFingerThatWasDownBeforeClicksNothing) {
  Button* button = Button::create();
  button->setContentSize({400, 400});
  button->onClick([](Ref*) { ADD_FAILURE() << "A click under the spinner"; });
  scene()->add(button);
  // The finger goes down on the button before the spinner exists and comes up when it lies on top;
  // the click must be lost.
  Input::press({100, 100});
  PopupLoading::show();
  Input::release({100, 100});
}

TEST_F(PopupLoadingTest, ADoubleClickAsksOnceUnlessEachClickCounts) {
  int asked = 0;
  Button* button = Button::create();
  button->setContentSize({400, 400});
  scene()->add(button);
  const auto doubleClick = [&] {
    asked = 0;
    // A second's pause keeps the first click apart from the double click before it.
    run(1);
    // The plus turns both lambdas into plain function pointers, which gives the list a single
    // type.
    for (const auto press : {+[] { Input::press({100, 100}); }, +[] { Input::pressAgain({100, 100}); }}) {
      press();
      Input::release({100, 100});
      run(0.15f);
    }
    return asked;
  };
  const auto answer = [&asked] { ++asked; };
  // The wrapper returns a function that is called at once. The second click, 0.15 s after the
  // first, is swallowed here but counts with the other wrapper below.
  button->onClick([=](Ref*) { PopupLoading::whenAnswered(button, answer)(); });
  EXPECT_EQ(doubleClick(), 1);
  button->onClick([=](Ref*) { PopupLoading::whenEachAnswered(button, answer)(); });
  EXPECT_EQ(doubleClick(), 2);
}

TEST_F(PopupLoadingTest, StaysUntilNobodyNeedsIt) {
  PopupLoading::show();
  PopupLoading::show();
  PopupLoading::hide();
  EXPECT_TRUE(PopupLoading::isShow());
  PopupLoading::hide();
  EXPECT_FALSE(PopupLoading::isShow());

  // What was hidden too often doesn't count for the next one.
  PopupLoading::hide();
  PopupLoading::hide();
  PopupLoading::show();
  PopupLoading::show();
  PopupLoading::hide();
  // Two shows and one hide leave one. Had the surplus hides been counted, the spinner would be
  // gone by now.
  EXPECT_TRUE(PopupLoading::isShow());
  PopupLoading::hide(true);
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(PopupLoadingTest, OnlyItsOwnKindCounts) {
  // Plain nodes with the same tags: a search by tag alone would take them for the popups.
  scene()->add(Node::create(), 0, PopupLoading::tag);
  scene()->add(Node::create(), 0, PopupLoadingLock::tag);
  EXPECT_FALSE(PopupLoading::isShow());
  PopupLoading::show();
  PopupLoadingLock::show();
  EXPECT_TRUE(PopupLoading::isShow());
  PopupLoadingLock::hide();
  EXPECT_FALSE(PopupLoadingLock::isShow());
  // The two plain nodes and the spinner; the lock has removed itself and nothing else.
  EXPECT_EQ(scene()->children().size(), 3);
}

TEST_F(PopupLoadingTest, ANewSceneStartsAnew) {
  PopupLoading::show();
  PopupLoading::show();
  Scenes::replace(Scene::create());
  // The new scene takes over with this step. Both shows of the old one are forgotten, so one hide
  // is enough afterwards.
  step();
  EXPECT_FALSE(PopupLoading::isShow());
  PopupLoading::show();
  PopupLoading::hide();
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(PopupLoadingTest, ARunOfUpgradesShowsItsStep) {
  setTable(E_TABLE::LANGUAGE_TEXT, R"([{"key":"level", "text_en":"Level %d"}])");
  TextManager::getInstance()->textInit();
  PopupLoadingSequentialUpgrade::setCurrentIdx(1);
  PopupLoadingSequentialUpgrade::setTextKey("level");
  PopupLoadingSequentialUpgrade::setClosingRemark("of 5");
  PopupLoadingSequentialUpgrade::show();
  EXPECT_TRUE(shows("Level 1of 5"));
  // Changes the text of the popup while it is open.
  PopupLoadingSequentialUpgrade::setCurrentIdx(2);
  EXPECT_TRUE(shows("Level 2 of 5"));
  // Hiding also forgets the text key and the closing remark, so the next popup starts without a
  // text.
  PopupLoadingSequentialUpgrade::hide();
  PopupLoadingSequentialUpgrade::show();
  EXPECT_TRUE(shows(""));
}

}  // namespace
