#include "game/growth/dungeons/CellDungeon.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/lobby/PrisonSubMenu.h"
#include "game/prison/side/PopupTicket.h"
#include "game/shell/UtilsScene.h"
#include "game/shop/CashManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

namespace {

PrisonManager& prison() {
  return *PrisonManager::getInstance();
}

const DelegatePopup* lobby() {
  return UtilsScene::findChild<PopupPrison>();
}

int helltrium() {
  return numberAfter("", UserInfoMoney::getInstance()->getHelltrium());
}

}  // namespace

void ScriptedPlayer::visitPrison(int fights) {
  enterDungeon(E_DUNGEON::PRISON);
  useTicket();
  if (HasFailure()) return;
  visitJelly();

  // With hell open, the first run of the day does all that needs a fight up here.
  const bool isHellOpen = PrisonSubMenu::isHellOpen();
  fight(!isHellOpen ? fights : prison().getDungeonCount() == 0);
  orderRuns(prison().getHeart() - (isHellOpen ? fights : 0), "SKIP_RUNS");
  visitBaphomet();
  claimPrisonAchievements();
  if (isHellOpen) {
    touchAndWait("TYPE_FIRE");
    fight(fights);
    visitExchange();
    touchAndWait("TYPE_DEFAULT");
  }
  backToStage();
}

// One run after the other, until the mission is done or his hearts are gone.
void ScriptedPlayer::runForMission() {
  pass(1);
  useTicket();
  while (!isMissionDone() && prison().getHeart() > 0 && !HasFailure()) {
    fight(1);
    // The stage takes up to two seconds to notice that the goal is met.
    pass(2);
  }
  backToStage();
}

// --- Runs ---------------------------------------------------------------------------------------

void ScriptedPlayer::orderRuns(int runs, const std::string& button) {
  if (runs < 1) return;
  touch("ENTER_PRISON");
  // The count goes round, so one less than one is all.
  const int less = prison().getHeart() - runs + 1, more = runs - 1;
  for (int presses = std::min(less, more); presses > 0; --presses)
    touch(less < more ? "FEWER_RUNS" : "MORE_RUNS");
  touchAndWait(button);
}

void ScriptedPlayer::fight(int runs) {
  constexpr int secondsPerRun = 40;
  // After some minutes without a touch the screen goes dark.
  constexpr int mostAtOnce = 8;
  for (runs = std::min(runs, prison().getHeart()); runs > mostAtOnce && !HasFailure(); runs -= mostAtOnce)
    fight(mostAtOnce);
  orderRuns(runs, "START_RUNS");
  for (int seconds = 0; !find("ENTER_PRISON")->isShown() || PopupLoading::isShow(); ++seconds) {
    ASSERT_LT(seconds, runs * secondsPerRun) << "His runs don't end";
    pass(1);
    answerInterruptions();
    ASSERT_TRUE(lobby()) << "The lobby has closed";
  }
  // The video after the day's first run.
  pass(1);
  answerInterruptions();
}

// --- What waits beside the gate -----------------------------------------------------------------

void ScriptedPlayer::useTicket() {
  answerInterruptions();
  if (!dynamic_cast<PopupTicket*>(topPopup())) return;
  const DelegatePopup* tickets = topPopup();
  std::vector<std::string> offers;
  for (const Node* button : buttonsCalled("PRODUCT_")) offers.push_back(button->name());
  for (const std::string& offer : offers) {
    const CashManager* shop = CashManager::getInstance();
    if (shop->isSoldOut(*shop->getProduct(numberAfter("_", offer)))) continue;
    touchAndWait(offer);
    backTo(tickets);
  }
  if (prison().getTicketCount() > 0) touchAndWait("USE");
  backTo(lobby());
}

void ScriptedPlayer::visitJelly() {
  constexpr int videosADay = 3;
  // The jelly's skills would take all his coins for weeks, so they get only what lies above this.
  constexpr int coinsForOthers = 300;
  touchAndWait("JELLY");
  const DelegatePopup* jelly = topPopup();
  const auto agreeTo = [&](const std::string& button) {
    touchAndWait(button);
    answer("t_ui_yes");
    backTo(jelly);
  };
  for (int videos = 0; videos < videosADay && prison().isAds(); ++videos) {
    touchAndWait("ADS");
    if (topPopup() != jelly) touchAndWait("AD");
  }
  if (!prison().isJelly() && spareCoins() >= 0) agreeTo("BUY");
  if (prison().getJellyReward() > 0) agreeTo("REWARD");
  for (E_JELLY skill = 0; skill < jellyRules::SKILL_COUNT && spareCoins() > coinsForOthers; ++skill) {
    if (const std::string button = numbered("SKILL_", skill); find(button)) agreeTo(button);
  }
  backTo(lobby());
}

void ScriptedPlayer::visitBaphomet() {
  if (prison().getBafometzCount() < UserInfo::getInstance()->getTicketMax()) return;
  touchInTurn({"BAFOMETZ", "CLAIM"});
  backTo(lobby());
}

// Those that are done stand at the top.
void ScriptedPlayer::claimPrisonAchievements() {
  touchAndWait("PRISON_ACHIEVEMENTS");
  claimAll("REWARD");
  backTo(lobby());
}

// --- The exchange -------------------------------------------------------------------------------

// He saves for the slots first, then for the jewel, and trades after that.
void ScriptedPlayer::visitExchange() {
  constexpr int slots = 9, mostTrades = 6;
  touchAndWait("BEELZEBUB");
  const auto pressInSlot = [this](int slot, const std::string& name) {
    const int before = helltrium();
    const Node* row = scrollToRow(numbered("SLOT_", slot));
    if (Node* button = row ? findBelow(row, name) : nullptr) touchAndWait(button);
    return helltrium() < before;
  };
  for (int slot = 1; slot <= slots; ++slot) pressInSlot(slot, "OPEN");
  if (!find("OPEN") && find("SEND")->isShown()) {
    sendHelltrium();
  } else if (!find("OPEN")) {
    for (int slot = 1; slot <= slots; ++slot) {
      for (int trades = 0; trades < mostTrades && pressInSlot(slot, "TRADE"); ++trades) continue;
    }
  }
  backTo(lobby());
}

void ScriptedPlayer::sendHelltrium() {
  if (helltrium() == 0 || !UserInfo::getInstance()->getPetBafometzHave()) return;
  // One less than nothing is all.
  touch(findBelow(find("UI_LAYOUT_POINT"), "DOWN"));
  touchAndWait("SEND");
}
