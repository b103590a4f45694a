/*
 * Checks in which order queued windows open and what holds them back: a dragon's floor, a locked
 * screen, a new pet's toast or a screen that has closed. Each test queues notices with different
 * texts and reads them one at a time through next, which closes the open window, gives the queue a
 * moment and says which text has come up.
 */
#include "game/ui/popups/PopupQueue.h"

#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/hud/PopupToastPet.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/StageTest.h"

namespace {

class PopupQueueTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran(99);
    enterStage();
    run(1);
  }

  // The text is copied into the function, as the queue calls it long after the argument is gone.
  static std::function<void()> says(const std::string& text) {
    return [text] { PopupDefault::showNoticeText(text); };
  }
  // What is read next; empty while nothing opens.
  std::string next() {
    // Closes only the topmost popup, whichever it is, so a test that leaves another screen open
    // loses that one first.
    if (popup<DelegatePopup>()) closePopup();
    run(0.2f);
    for (const char* text : {"offer", "comic", "ticket"}) {
      if (shows(text)) return text;
    }
    return "";
  }

  PopupQueue& queue = *PopupQueue::getInstance();
};

TEST_F(PopupQueueTest, OneWindowComesAfterTheOther) {
  queue.add(says("offer"));
  // Entries added first go ahead of the ordinary ones but keep their own order: comic, then
  // ticket, then offer.
  queue.addFirst(says("comic"));
  queue.addFirst(says("ticket"));
  // Most floors have nothing to tell.
  for (int floor = 0; floor < 1000; ++floor) queue.addFirst([] {});
  EXPECT_EQ(next(), "comic");
  EXPECT_EQ(next(), "ticket");
  EXPECT_EQ(next(), "offer");
  EXPECT_EQ(next(), "");
}

TEST_F(PopupQueueTest, ADragonIsFoughtInPeace) {
  UserInfo* user = UserInfo::getInstance();
  user->setFloor(E_PLACE::NORMAL, 100, false);
  queue.add(says("offer"));
  EXPECT_EQ(next(), "");
  user->setFloor(E_PLACE::NORMAL, 101, false);
  EXPECT_EQ(next(), "offer");

  // One that he can't beat holds nothing back for long.
  user->setFloor(E_PLACE::NORMAL, 200, false);
  queue.add(says("comic"));
  EXPECT_EQ(next(), "");
  // After enough hits without a win the floor no longer blocks the queue.
  user->setHitCount(E_PLACE::NORMAL, 100);
  EXPECT_EQ(next(), "comic");
}

TEST_F(PopupQueueTest, NothingOpensWhileNobodyLooks) {
  PopupScreenLock::show();
  queue.add(says("offer"));
  EXPECT_EQ(next(), "");
  PopupScreenLock::hide();
  EXPECT_EQ(next(), "offer");
}

TEST_F(PopupQueueTest, ANewPetIsPresentedFirst) {
  PopupToastPet::show(pet::chick);
  queue.add(says("offer"));
  EXPECT_EQ(next(), "");
  runUntil([this] { return popup<DelegatePopup>() != nullptr; });
  EXPECT_TRUE(shows("offer"));
  EXPECT_FALSE(UtilsScene::findChild<PopupToastPet>());
}

TEST_F(PopupQueueTest, AWindowBelongsToItsScreen) {
  for (const bool staysOpen : {true, false}) {
    showPopup<MenuPopup>();
    queue.addOver(popup<MenuPopup>(), says("ticket"));
    queue.add(says("offer"));
    if (staysOpen) {
      run(0.2f);
      EXPECT_TRUE(shows("ticket"));
      closePopup();
    }
    // If the ticket was shown, the menu is what next closes here. Otherwise the menu closes before
    // the queue could run, and the ticket must vanish with it: the offer comes, then nothing.
    EXPECT_EQ(next(), "offer");
    EXPECT_EQ(next(), "");
  }
}

}  // namespace
