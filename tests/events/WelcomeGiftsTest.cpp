/*
 * Follows one player through the whole application, from the first start over several absences, to
 * see which welcome gifts arrive and when. The server's mailbox is the measure, as the gifts come
 * by mail, and the windows are opened only to show the state. Every absence adds to the ones
 * before, so the order of the steps decides which event the player falls under.
 */
#include <gmock/gmock.h>

#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/attendance/EventNewUserAttendManager.h"
#include "game/events/attendance/EventReturnAttendManager.h"
#include "game/events/attendance/PopupEventReturnAttend.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/stage/overlays/SaveWarning.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "tests/support/ApplicationTest.h"

namespace {

constexpr int day = 86400;

class WelcomeGiftsTest : public ApplicationTest {
 protected:
  // The warning must be gone first, or the stage wouldn't be free for the tap.
  void open(const std::string& button) {
    waitUntil([this] { return !find(SaveWarning::nodeName); }, "a free stage");
    tap(button);
  }

  // Reads the server's own document, so the titles don't depend on what the game has loaded. They
  // come in the order of the list.
  std::vector<std::string> mailTitles() {
    std::vector<std::string> titles;
    server().with(AccountManager::getInstance()->getUserIdx(), [&titles](Call& call) {
      for (Document& gift : call.document("mail")["gifts"].list()) titles.push_back(gift["title"].toText());
    });
    return titles;
  }
};

TEST_F(WelcomeGiftsTest, ANewPlayerGetsOneADayAndOneWhoReturnsHisOwn) {
  playFromFirstStart();
  EXPECT_TRUE(UserInfo::getInstance()->getGiftHave());
  EXPECT_TRUE(UserInfo::getInstance()->getAttendHave());
  stayAway(day);
  playAgain();
  // A second start on the same day must not bring another gift.
  playAgain();
  stayAway(5 * day);
  // He has flown west meanwhile.
  setTimeZone("PST8");
  playAgain();
  EXPECT_FALSE(EventReturnAttendManager::getInstance()->isReturnEventCondition());
  open("EVENT_NEW_USER_ATTEND");
  run(1);
  picture("new");
  EXPECT_EQ(EventNewUserAttendManager::getInstance()->getToday(), 2);
  // ElementsAre fixes the order as well as the number, so a gift paid twice would fail here.
  EXPECT_THAT(mailTitles(), testing::ElementsAre(testing::StartsWith("Welcome to the tower"),
                                                 "Welcome gift, day 1", "Welcome gift, day 2"));

  stayAway(20 * day);
  playAgain();
  run(1);
  picture("arrival");
  EXPECT_FALSE(EventNewUserAttendManager::getInstance()->isNewUserEventCondition());
  EXPECT_TRUE(EventManager::getInstance()->isActivatedEvent(timedEvent::returnPackage));
  // Noted before the window opens, to show below that opening it pays nothing more.
  const std::vector<std::string> atArrival = mailTitles();
  EXPECT_EQ(atArrival.back(), "Welcome back, day 1");
  while (auto* popup = UtilsScene::findChild<DelegatePopup>()) popup->hide();
  open("EVENT_RETURN_ATTEND");
  run(1);
  picture("return");
  EXPECT_EQ(mailTitles(), atArrival);

  // The event ends while the game runs.
  tap("CLOSE");
  // The server's refusal must lead to a notice in place of the window.
  forcedAnswers["/event/returnuserattendance/info"] = R"({"_result":2})";
  open("EVENT_RETURN_ATTEND");
  waitForText("t_ui_draw_msg_1");
  EXPECT_FALSE(UtilsScene::findChild<PopupEventReturnAttend>());
}

}  // namespace
