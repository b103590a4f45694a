/*
 * Shows a record at the level it has just reached and closes on a touch. Each create() first turns
 * its kind of record into a common subject, so one init() serves all three and the popup keeps no
 * pointer to the record.
 */
#include "game/adventure/hall/PopupAdventureUpgradeComplete.h"

#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "game/adventure/hall/HallLooks.h"
#include "game/core/RefreshManager.h"
#include "game/ui/Ui.h"

using upgradeLooks::subjectOf;
using Popup = PopupAdventureUpgradeComplete;

Popup* PopupAdventureUpgradeComplete::create(const InfoAdventureFurniture* furniture) {
  return furniture ? make<Popup>("t_ui_advt_office_title_1", subjectOf(*furniture), true) : nullptr;
}

Popup* PopupAdventureUpgradeComplete::create(const InfoAdventureMember* member) {
  return member ? make<Popup>("t_ui_advt_levelup_title_1", subjectOf(*member), true) : nullptr;
}

// Unlike the other two kinds, a relic's sheet is shown without the balances above it.
Popup* PopupAdventureUpgradeComplete::create(const InfoAdventureRelic* relic) {
  return relic ? make<Popup>("t_ui_advt_levelup_title_2", subjectOf(*relic), false) : nullptr;
}

bool PopupAdventureUpgradeComplete::init(const std::string& titleKey, const upgradeLooks::Subject& subject,
                                         bool showsBalances) {
  if (!initFrame({729, 415}, ui::text(titleKey), 36)) return false;
  Node* area = hallLooks::addArea(_frame, {_frame->width() - 50, 340}, _frame->height() - titleStripHeight);
  if (showsBalances) upgradeLooks::addBalances(area);
  upgradeLooks::addSheet(area, subject, subject.effectText());

  // Clears the listeners present after initFrame(), so that the one added below decides alone: it
  // claims a touch that the popup covers, and closes when that touch ends.
  removeTouchListeners();
  auto* listener = TouchListener::create();
  listener->began = [this](Touch* touch) { return covers(touch->location()); };
  listener->ended = whileAlive(this, [this](Touch*) { onClickClose(); });
  addTouchListener(listener);
  return true;
}

void PopupAdventureUpgradeComplete::onClickClose() {
  // The tutorial holds back just the redraw of the guild's screens; the currency display is
  // refreshed either way.
  if (!_isTutorial) RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  // Runs while the popup is still in place, before hide().
  if (_onHide) _onHide();
  hide();
}
