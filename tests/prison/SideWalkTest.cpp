/*
 * Walks from the prison's lobby into its side popups and back, and checks that the lobby shows
 * what was done there. Balances and unlocks are set up before enterLobby, which loads the shop,
 * enters the stage and takes the shortcut to the prison. From then on visit presses a lobby button
 * and expects its popup, and backToLobby must clear the way before the next lobby button is
 * pressed.
 */
#include "game/costumes/PopupCostumeDefault.h"
#include "game/missions/Shortcuts.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/side/PopupAuthority.h"
#include "game/prison/side/PopupBafometz.h"
#include "game/prison/side/PopupBeelzebub.h"
#include "game/prison/side/PopupJelly.h"
#include "game/prison/side/PopupPrisonAchievement.h"
#include "game/prison/side/PopupTicket.h"
#include "game/save/DataManager.h"
#include "game/shop/CashManager.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/prison/SidePopupTest.h"

namespace {

// Each popup is opened from the lobby, and the lobby shows what was done there.
class SideWalk : public SidePopupTest {
 protected:
  void enterLobby() {
    CashManager::getInstance()->setLoad();
    enterStage();
    shortcuts::goTo(E_SHORTCUTS::PRISON);
    backToLobby();
  }
  void backToLobby() {
    run(4);
    // Popups are hidden one at a time until the lobby is the one found first. With no popup left
    // both sides are null, so the loop also ends when the lobby itself has gone.
    while (popup<DelegatePopup>() != popup<PopupPrison>()) {
      popup<DelegatePopup>()->hide();
      run(0.15f);
    }
  }
  template <class Popup>
  void visit(const std::string& button) {
    tap(button);
    run(0.5f);
    // A fatal assertion leaves just this helper, and the calling test goes on after it.
    ASSERT_TRUE(popup<Popup>()) << button;
    picture(button);
  }
  std::string heartsAtGate() const { return text("UI_TEXT_ENTER"); }
};

TEST_F(SideWalk, TheJellyMakesHeartsThatBaphometTurnsIntoATicketAndAnAchievement) {
  setBalance(E_ITEMS::COSTUME_COIN, 1040);
  onServer([](Call& call) { prison::giftPoints(call) = 2400; });
  CashManager::getInstance()->setAdsfreeTime(UtilsDate::getTime() + day);
  enterLobby();

  visit<PopupJelly>("JELLY");
  tap("BUY");
  tapText("t_ui_yes");
  tap("ADS");
  backToLobby();
  // Five hearts and the 2 from the video.
  EXPECT_EQ(heartsAtGate(), "7/5");
  letPass(100 * minute);
  visit<PopupJelly>("JELLY");
  tap("REWARD");
  tapText("t_ui_yes");
  backToLobby();
  // At 30 minutes a heart the jelly has made 3 in 100 minutes. The lobby's own hearts add none, as
  // 7 is already above five.
  EXPECT_EQ(heartsAtGate(), "10/5");

  visit<PopupBafometz>("BAFOMETZ");
  visit<PopupAuthority>("EMBLEM");
  tap("CONFIRM");
  tap("DOWN");
  tap("SKIP");
  backToLobby();
  // One press of DOWN and a skip have spent all ten hearts.
  EXPECT_EQ(heartsAtGate(), "0/5");
  visit<PopupBafometz>("BAFOMETZ");
  tap("CLAIM");
  backToLobby();
  EXPECT_TRUE(shows(ui::text("t_ui_prison_msg_1", 1)));

  tap("TICKET");
  tap("USE");
  run(4);
  picture("TICKET");
  backToLobby();
  EXPECT_TRUE(shows(ui::text("t_ui_used")));

  visit<PopupPrisonAchievement>("PRISON_ACHIEVEMENTS");
  const int gems = money()->getGem();
  tap("REWARD");
  EXPECT_GT(money()->getGem(), gems);
}

TEST_F(SideWalk, HeartsFromTheExchangeShowAtTheGateOfHell) {
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 8000);
  setBalance(E_ITEMS::HELLTRIUM, 170);
  onServer([](Call& call) {
    for (const int slot : {2, 3, 4}) call.document("exchange")["open"][slot] = true;
    call.document("exchange")["points"] = 420;
  });
  enterLobby();
  tap("TYPE_FIRE");
  backToLobby();
  visit<PopupBeelzebub>("BEELZEBUB");
  tapIn("SLOT_4", "TRADE");
  backToLobby();
  EXPECT_EQ(heartsAtGate(), "7/5");
}

TEST_F(SideWalk, TheWaysToMissingCoinsLeaveNoSidePopupWithoutItsLobby) {
  enterLobby();
  const auto follow = [this](E_AREA_MOVE area) {
    visit<PopupJelly>("JELLY");
    visit<PopupCurrencyDetail>("BUY");
    tap(static_cast<int>(area));
    run(0.5f);
    EXPECT_FALSE(popup<PopupJelly>());
  };
  // This way ends in the lobby, where the next round finds its JELLY button. The way to the
  // costumes leads elsewhere and therefore comes last.
  follow(E_AREA_MOVE::PRISON);
  EXPECT_TRUE(PopupPrison::isOpen());
  follow(E_AREA_MOVE::COSTUME);
  EXPECT_TRUE(popup<PopupCostumeDefault>());
}

}  // namespace
