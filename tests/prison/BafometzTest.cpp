/*
 * Opens Bafometz's popup on points kept by the test server, presses its buttons and checks the
 * texts, the callbacks and the tickets paid. openWithPoints sets the points before the prison is
 * fetched, since the popup works on what that fetch brought. One test checks stepRound without a
 * popup.
 */
#include "game/costumes/CostumeManager.h"
#include "game/prison/side/PopupBafometz.h"
#include "game/ui/trade/Stepper.h"
#include "tests/prison/SidePopupTest.h"

namespace {

class BafometzTest : public SidePopupTest {
 protected:
  void openWithPoints(int points, bool hasJoined) {
    onServer([points](Call& call) { prison::giftPoints(call) = points; });
    fetchPrison();
    UserInfo::getInstance()->setPetBafometzHave(hasJoined);
    PopupBafometz* opened = open<PopupBafometz>();
    opened->setCallbackSkip([this](int runs) { _skipped = runs; });
    opened->setCallbackReward([this] { ++_rewards; });
  }

  int _skipped = 0;
  int _rewards = 0;
};

// A step past one end lands on the other: in 0 to 5, down from 0 gives 5. The count 9 in 0 to 4
// becomes 4 or 0, and a range whose highest is below its lowest gives 0.
TEST(StepperTest, ACountGoesRoundAndStaysInARangeThatHasShrunk) {
  struct Case {
    int count, lowest, highest, down, up;
  };
  for (const Case& c : {Case{0, 0, 5, 5, 1}, Case{1, 0, 5, 0, 2}, Case{5, 0, 5, 4, 0}, Case{0, 0, 0, 0, 0},
                        Case{1, 1, 3, 3, 2}, Case{3, 1, 3, 2, 1}, Case{0, 1, 0, 0, 0}, Case{9, 0, 4, 4, 0}}) {
    EXPECT_EQ(stepRound(c.count, false, c.lowest, c.highest), c.down) << c.count << " of " << c.highest;
    EXPECT_EQ(stepRound(c.count, true, c.lowest, c.highest), c.up) << c.count << " of " << c.highest;
  }
}

TEST_F(BafometzTest, TheSkipNeedsHeartsButNotThePet) {
  openWithPoints(0, false);
  // The first press goes round to the highest count, the second takes one off: with 5 hearts, 5
  // and then 4.
  tap("DOWN");
  tap("DOWN");
  tap("SKIP");
  EXPECT_EQ(_skipped, prison()->getHeartMax() - 1);
  EXPECT_FALSE(popup<PopupBafometz>());
}

TEST_F(BafometzTest, NoRunsAreSkippedOnceTheDayHasEnded) {
  openWithPoints(0, false);
  tap("UP");
  letPass(day);
  tap("SKIP");
  EXPECT_EQ(_skipped, 0);
  EXPECT_TRUE(shows(ui::text("t_ui_prison_error_reset")));
  EXPECT_FALSE(popup<PopupBafometz>());
}

TEST_F(BafometzTest, WithoutThePetTheGaugeLeadsToHisGuide) {
  openWithPoints(600, false);
  EXPECT_TRUE(shows("600 / 1500"));
  EXPECT_TRUE(shows(ui::text("t_ui_pet_ui_bafometz_msg_5")));
  tap("CLAIM");
  EXPECT_TRUE(shows(ui::text("t_ui_menu_prison_guide2_content")));
  tap("CONFIRM");
  prison()->setPrisonType(PrisonManager::FIRE);
  tap("CLAIM");
  EXPECT_TRUE(shows(ui::text("t_ui_menu_hellprison_guide2_content")));
}

TEST_F(BafometzTest, EachFullGaugeIsATicketAndTheRestStays) {
  openWithPoints(5040, true);
  // 5040 is two gauges of 2500 and 40 over. A reply without tickets must leave the points alone
  // and call no reward callback.
  tapAnswered("CLAIM", R"({"_ticket":0,"_returnCount":0})");
  EXPECT_TRUE(shows("5040 / 2500"));
  tap("CLAIM");
  EXPECT_TRUE(shows("40 / 2500"));
  EXPECT_EQ(balanceOnServer(E_ITEMS::PRISON_TICKET), 2);
  EXPECT_EQ(_rewards, 1);
  closePopup();
  const size_t sent = http.requests.size();
  // 40 points fill no gauge, so nothing is sent.
  tap("CLAIM");
  EXPECT_EQ(http.requests.size(), sent);
}

TEST_F(BafometzTest, HisCostumeSetShortensTheGauge) {
  for (int part = CostumeManager::HEAD; part <= CostumeManager::SETITEM; ++part)
    CostumeManager::getInstance()->setExist(part, 33, 1);
  // With these parts the gauge is 2000 instead of 2500, so the points make exactly one ticket.
  openWithPoints(2000, true);
  tap("CLAIM");
  EXPECT_TRUE(shows("0 / 2000"));
  EXPECT_EQ(balanceOnServer(E_ITEMS::PRISON_TICKET), 1);
}

}  // namespace
