/*
 * Fetches the event's state when the popup is entered and sends the player's claims. An answer
 * with the info replaces both lists and redraws them. A successful claim changes nothing here but
 * asks for the info again, so what is shown comes from the server's state. A failure of either
 * request closes the popup with a notice.
 */
#include "game/seasonal/cooperation/Popup7th.h"

#include "game/seasonal/cooperation/CooperationRules.h"
#include "game/seasonal/cooperation/Event7thManager.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

bool Popup7th::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initUI();
  return true;
}

void Popup7th::onEnter() {
  DelegatePopup::onEnter();
  NewDay::ask(this, [this] { requestInfo(); });
}

void Popup7th::requestInfo() {
  Event7thManager::getInstance()->requestInfo(PopupLoading::whenAnswered(this, &Popup7th::callbackInfo));
}

void Popup7th::callbackInfo(bool success, int result) {
  if (!success) return fail(result);
  // Both lists are replaced before anything is redrawn, so that the drawing doesn't meet the
  // levels from before a claim.
  _missions = Event7thManager::getInstance()->getListCoopInfo();
  _personalRows = Event7thManager::getInstance()->getPersonalInfo();
  _missionList->reloadData();
  drawListPersonalReward();
  drawPersonal();
}

void Popup7th::onClickRewardCoop(const InfoEvent7th& mission) {
  const auto* event = Event7thManager::getInstance();
  // A complete level that lacks only the personal level brings up a notice with the level needed.
  // One that is incomplete or already claimed does nothing.
  if (event->isCoopClaimable(mission)) {
    requestReward(mission.getType(), mission.getLevel());
  } else if (event->isCoopReached(mission)) {
    PopupDefault::showNoticeText(
        ui::text("t_ui_lv_require", mission.getConditionPersonLevel(), ui::text("t_ui_personal_mission")));
  }
}

void Popup7th::onClickRewardPersonal() {
  const auto* event = Event7thManager::getInstance();
  // This check also covers a missing ladder, for which the current level would be null.
  if (event->isPersonalClaimable())
    requestReward(cooperation::personalLadder, event->getPersonalInfoCurrent()->getLevel());
}

void Popup7th::requestReward(int type, int level) {
  Event7thManager::getInstance()->requestReward(type, level,
                                                PopupLoading::whenAnswered(this, &Popup7th::callbackReward));
}

void Popup7th::callbackReward(bool success, int result, const std::string&) {
  success ? requestInfo() : fail(result);
}

void Popup7th::fail(int result) {
  // Result 2 means that the event is over. Other codes, and the 0 of a missing answer, get the
  // general notice.
  closeWithNotice(result == cooperation::isOver ? "t_ui_error_6" : "t_ui_error_30");
}
