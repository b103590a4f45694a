/*
 * Answers the lobby's buttons: it starts or skips runs, closes or shrinks the window, switches
 * prisons and opens the side popups. What a popup decides comes back through callbacks wrapped in
 * whileAlive, as the lobby may be gone by then. Those callbacks either redraw from the manager or
 * ask the server for new info, whose answer reaches the lobby through its subscription.
 */
#include "game/missions/daily/ServerMissionManager.h"
#include "game/prison/LeavePrison.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/ResetNotice.h"
#include "game/prison/battle/LayerPrisonBattle.h"
#include "game/prison/lobby/PopupEnterCount.h"
#include "game/prison/side/PopupBafometz.h"
#include "game/prison/side/PopupBeelzebub.h"
#include "game/prison/side/PopupJelly.h"
#include "game/prison/side/PopupPrisonAchievement.h"
#include "game/prison/side/PopupTicket.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

// --- Runs ---------------------------------------------------------------------------------------

void PopupPrison::onClickEnter() {
  PopupEnterCount* popup = PopupEnterCount::create();
  popup->setCallbackEnter(whileAlive(this, [this](int runs) { callbackEnter(runs); }));
  popup->setCallbackEnterBafometz(whileAlive(this, [this](int runs) { callbackBafometzSkip(runs); }));
  popup->show();
}

void PopupPrison::callbackEnter(int runs) {
  // When the notice about a reset takes over, the run is dropped before any counter changes.
  if (noticePrisonReset()) return;
  PrisonManager* prison = PrisonManager::getInstance();
  // The runs left and their total start out equal, so a series of 5 begins as 5/5.
  prison->setEnterAutoCount(runs);
  prison->setEnterAutoCountMax(runs);
  prison->setEnterAuto(true);
  // onMinimize takes the battle away from the lobby, so there may be none to start.
  if (!_battle) return;
  _battle->onBattleStart();
  drawUI();
}

void PopupPrison::callbackBafometzSkip(int runs) {
  // Both the entry popup and Baphomet's own popup lead here, so the number is checked once for
  // both.
  if (runs < 1) return;
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::PRISON_TICKET_USE, runs);
  PrisonManager::getInstance()->requestDefaultResultSkip(true, runs);
}

void PopupPrison::onClickClose() {
  // The window hides when leavePrisonFor calls back, not at the click itself.
  leavePrisonFor(whileAlive(this, [this] { hide(); }));
}

void PopupPrison::onMinimize() {
  // The local reference keeps the battle alive between leaving this window and joining the scene.
  // Emptying _battle stops the lobby from using it further.
  const RefPtr<LayerPrisonBattle> battle = std::exchange(_battle, nullptr);
  if (!battle) return;
  battle->removeFromParent(false);
  battle->setMinimize(true);
  battle->setAnchor(0, 0);
  // It floats above the stage's buttons, of which the devil domain has two rows.
  battle->setPosition(0, _place == E_PLACE::DEVIL ? 205 : 140);
  battle->setScale(LayerPrisonBattle::minimizedScale);
  UtilsScene::getRunningScene()->add(battle, LayerPrisonBattle::minimizedTag,
                                     LayerPrisonBattle::minimizedTag);
  // Comes after the battle has its new parent, or it would vanish with the window.
  hide();
}

// --- The sub-menu -------------------------------------------------------------------------------

void PopupPrison::onClickMenu(PrisonSubMenu::Entry entry) {
  using Entry = PrisonSubMenu::Entry;
  switch (entry) {
    // Asking for info is all that a switch of prison needs here: callbackDungeonInfo compares the
    // manager's type with the shown one and rebuilds the battle if they differ.
    case Entry::TYPE_DEFAULT:
      return PrisonManager::getInstance()->requestInfo(PrisonManager::DEFAULT, true);
    case Entry::TYPE_FIRE:
      if (PrisonSubMenu::isHellOpen())
        return PrisonManager::getInstance()->requestInfo(PrisonManager::FIRE, true);
      PopupDefault::showNotice("t_ui_prison_msg_37");
      return;
    case Entry::BAFOMETZ:
      return onPopupBafometz();
    case Entry::BEELZEBUB:
      return onPopupBeelzebub();
    case Entry::JELLY:
      return onPopupJelly();
    case Entry::TICKET:
      return onPopupTicket();
  }
}

void PopupPrison::requestInfo() const {
  // Asks for the prison on show, so a refresh does not change which one is open.
  PrisonManager::getInstance()->requestInfo(_shownType, true);
}

void PopupPrison::onPopupTicket() {
  PopupTicket* popup = PopupTicket::create();
  // Using or buying tickets redraws the lobby from the manager, without a new request for info.
  popup->setCallbackUse(whileAlive(this, [this] { drawUI(); }));
  popup->setCallbackBuy(whileAlive(this, [this] { drawUI(); }));
  popup->show();
}

void PopupPrison::onPopupBafometz() {
  PopupBafometz* popup = PopupBafometz::create();
  popup->setCallbackSkip(whileAlive(this, [this](int runs) { callbackBafometzSkip(runs); }));
  // A reward taken there calls for new info, while a skip goes the same way as one from the entry
  // popup.
  popup->setCallbackReward(whileAlive(this, [this] { requestInfo(); }));
  popup->show();
}

void PopupPrison::onPopupBeelzebub() {
  showPopup<PopupBeelzebub>();
}

void PopupPrison::onPopupJelly() {
  PopupJelly* popup = PopupJelly::create();
  popup->setCallbackHeart(whileAlive(this, [this] { requestInfo(); }));
  popup->show();
}

void PopupPrison::onPopupAchievement() {
  showPopup<PopupPrisonAchievement>();
}
