/*
 * Follows the popups for quitting and for rating through their answers and checks what is saved,
 * sent to the platform or shown. Calls to the platform are read back from the Java side by the
 * name of the method. One test puts its own device under the store to make saving fail and recover
 * while the quit popup stays open.
 */
#include "game/ui/hud/PopupQuit.h"

#include "engine/device/StoreDevice.h"
#include "engine/store/Store.h"
#include "game/player/UserInfoConfig.h"
#include "game/save/DataManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupReviewMarket.h"
#include "tests/support/GameTest.h"

namespace {

// The two popups that send the player out of the game.
class PopupQuitTest : public GameTest {
 protected:
  PopupQuitTest() { useGamePackage(); }
};

TEST_F(PopupQuitTest, SavesAndRemindsOfTheRewardWhenThePlayerWantsIt) {
  const auto quit = [this](bool reminds) {
    // This setting decides whether a reminder is sent on quitting.
    UserInfoConfig::getInstance()->setFunction(E_FUNCTION_ACTIVE::OFFLINE, reminds);
    PopupQuit::create()->show();
    run(0.2f);
    pressText("Yes");
  };
  const size_t savedBefore = Store::keys().size();
  quit(false);
  EXPECT_TRUE(Engine::isEnding());
  // Quitting writes the game's data, well over ten keys that weren't in the store before.
  EXPECT_GT(Store::keys().size(), savedBefore + 10);
  EXPECT_EQ(java.count("SendLocalNotifiaction"), 0);
  quit(true);
  // The arguments of the latest call; their number is asserted first because they are read by
  // index.
  const Java::Arguments reminder = java.last("SendLocalNotifiaction");
  ASSERT_EQ(reminder.size(), 4);
  EXPECT_EQ(reminder[0].toInt(), 1000);
  EXPECT_EQ(reminder[3].toInt(), 43200);
}

TEST_F(PopupQuitTest, NothingIsCalledSavedWhileTheDiskTakesNothing) {
  struct Disk : StoreDevice {
    explicit Disk(bool& isFull) : isFull(isFull) {}
    void load(const std::function<void(std::string, std::string)>&) override {}
    bool write(const std::vector<Change>&) override { return !isFull; }
    // A reference, so the test can fill and empty the disk after the store has taken over the
    // device.
    bool& isFull;
  };
  bool isFull = false;
  Store::open(std::make_unique<Disk>(isFull));
  // What the game does each second.
  const auto play = [this](int seconds) {
    for (; seconds > 0; --seconds) {
      // Saving depends on this timer and the popups on the run after it, so both advance together.
      DataManager::getInstance()->timerUpdate(1);
      run(1);
    }
  };
  const std::string notice = ui::text("t_ui_save_failing"), saved = ui::text("t_ui_exit_ui_msg_1"),
                    unsaved = ui::text("t_ui_exit_ui_unsaved");
  // Stays open to the end and changes its message with the state of the disk.
  PopupQuit::create()->show();
  play(3);
  EXPECT_TRUE(shows(saved));
  EXPECT_FALSE(shows(notice));
  isFull = true;
  play(3);
  EXPECT_TRUE(shows(unsaved));
  EXPECT_TRUE(shows(notice));
  picture("notice");
  pressText("OK");
  play(3);
  // The disk is still full, but a notice that was closed doesn't come back during the same
  // failure.
  EXPECT_FALSE(shows(notice)) << "Once is enough.";
  picture("unsaved");
  isFull = false;
  play(3);
  EXPECT_TRUE(shows(saved));
  // A save has succeeded in between, so this counts as a new failure and brings the notice again.
  isFull = true;
  play(3);
  EXPECT_TRUE(shows(notice));
  // The device refers to the local flag above and has to go before that does.
  Store::open(nullptr);
}

TEST_F(PopupQuitTest, NoJustCloses) {
  PopupQuit::create()->show();
  run(0.2f);
  pressText("No");
  EXPECT_FALSE(find(DelegatePopup::popupTag));
  EXPECT_FALSE(Engine::isEnding());
}

TEST_F(PopupQuitTest, OnlyWhoRatesTheGameIsNotAskedAgain) {
  PopupReviewMarket::create()->show();
  run(0.2f);
  pressText("Not now");
  // A refusal leaves no mark, so the question may come again; agreeing stores 1 and asks for the
  // review once.
  EXPECT_EQ(Store::integer(PopupReviewMarket::agreedKey), 0);
  EXPECT_FALSE(find(DelegatePopup::popupTag));

  PopupReviewMarket::create()->show();
  run(0.2f);
  pressText("Rate it");
  EXPECT_EQ(Store::integer(PopupReviewMarket::agreedKey), 1);
  EXPECT_EQ(java.count("InAppReview"), 1);
  EXPECT_FALSE(find(DelegatePopup::popupTag));
}

}  // namespace
