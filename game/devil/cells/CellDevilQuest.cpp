/*
 * Runs one quest as a repeating cycle that pays gold, and sells its levels. setSpend works out the
 * income, runCycle fills the gauge over the remaining seconds, and the end of that action pays and
 * starts the next cycle. Another action on the timer label counts the remaining time down in
 * UserInfo second by second, and startResume picks it up from there. _isRunning keeps a purchase
 * from starting a new cycle over a running one.
 */
#include "game/devil/cells/CellDevilQuest.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

namespace ModelCellDevil {
namespace {

constexpr const char* coin = "Assets/icon/icon_gold_1.png";

}  // namespace

bool CellDevilQuest::init(E_PLACE place, E_QUEST quest) {
  if (!initQuest(place, quest, SafeFormat::fill("Assets/icon_quest/devil/quest_%02d.png", quest), coin))
    return false;
  _bar = ui::put(_gauge, ProgressBar::create("Assets/battle/gauge_gauge.png"), {0, 0}, {0, 0});
  _bar->setPercent(0);
  _goldLabel->label()->setOutline(Rgb::black, 2);
  _timerLabel = ui::put(_gauge, ui::label("", {.size = 22, .font = fonts::number}),
                        {_gauge->width() - 10, _gauge->height() / 2}, {1, 0.5f});
  _timerLabel->setName("TIMER");
  _paidCoin = ui::put(_iconButton, Sprite::create(coin), ui::middle(_iconButton));
  _paidCoin->setOpacity(0);
  return true;
}

// --- Prices and drawing -------------------------------------------------------------------------

void CellDevilQuest::setSpend() {
  const UserInfo* user = UserInfo::getInstance();
  makeOffer();
  // The offer is made first because the gain reads _offeredLevel. The gain is a difference: 100
  // gold now and 130 at the offered level give 30.
  _income = user->getQuestEarnGold(_place, _quest, _level);
  _gain = TovUtils::bigSubNum(user->getQuestEarnGold(_place, _quest, _offeredLevel), _income);
}

void CellDevilQuest::drawUpgrade() {
  _levelLabel->setString("LV. " + std::to_string(_level));
  _goldLabel->setString(TovUtils::convertNumberToShort(getIncome(), true));
  _upgradeButton->setVisible(_level < maxLevel);
  if (_level >= maxLevel) return stopRefresh();
  showOffer(_offerPrice, _gain);
}

void CellDevilQuest::onUpgrade(Ref*) {
  if (_level >= maxLevel) return;
  playUpgradeSound();
  const int paidLevel = payForLevels();
  if (paidLevel == _level) return showPopup<PopupCurrencyDetail>(E_ITEMS::DEVIL_GOLD);
  reachLevel(paidLevel);
  start();
}

// --- The cycle ----------------------------------------------------------------------------------

double CellDevilQuest::cycleSeconds() const {
  // The rate shortens a cycle but cannot lengthen it: at 50 a quest of 60 seconds takes 30, at 120
  // it still takes 60.
  const double percent = std::min(UserInfo::getInstance()->getQuestTimeRate(_place), 100.0);
  return GameData::getInstance()->GetQuestSpendTime(_place, _quest) * percent / 100;
}

void CellDevilQuest::start() {
  if (_isRunning || _level == 0) return;
  uncoverIcon();
  runCycle(cycleSeconds());
}

void CellDevilQuest::startResume() {
  _bar->stopActions();
  _isRunning = false;
  const double left = UserInfo::getInstance()->getQuestTime(_place, _quest);
  if (_level == 0) {
    showTime(cycleSeconds());
  } else if (left == 0) {
    onCompleteCallBack();
  } else {
    // A negative time gives a whole cycle, and a time longer than the cycle is cut to it, so that
    // the gauge does not start below 0.
    runCycle(left > 0 ? std::min(left, cycleSeconds()) : cycleSeconds());
  }
}

void CellDevilQuest::runCycle(double secondsLeft) {
  _isRunning = true;
  UserInfo::getInstance()->setQuestTime(_place, _quest, secondsLeft, false);
  // With 5 of 20 seconds left the gauge starts at 75 and takes 5 seconds to reach 100.
  _bar->setPercent(static_cast<float>(100 - 100 * secondsLeft / cycleSeconds()));
  _bar->run(action::sequence(action::progress(static_cast<float>(secondsLeft), _bar->percent(), 100),
                             action::call([this] { onCompleteCallBack(); })));
  // Without this stop the old countdown would go on beside the new one, and each would take its
  // own second.
  _timerLabel->stopActions();
  _timerLabel->run(action::forever(action::sequence(action::call([this] { drawTimer(); }), action::wait(1))));
}

void CellDevilQuest::showTime(double seconds) {
  _timerLabel->setString(TovUtils::convertNumberToTime(std::ceil(seconds), true));
}

void CellDevilQuest::drawTimer() {
  UserInfo* user = UserInfo::getInstance();
  const double left = std::max(user->getQuestTime(_place, _quest), 0.0);
  showTime(left);
  user->setQuestTime(_place, _quest, std::max(left - 1, 0.0), false);
}

void CellDevilQuest::onCompleteCallBack() {
  _paidCoin->setOpacity(255);
  if (_quest != 1) _paidCoin->run(action::fadeOut(0.3f));
  UserInfoMoney::getInstance()->setDevilGold(_income, true, true);
  // start returns at once while the flag is set, so it must be cleared first.
  _isRunning = false;
  start();
}

}  // namespace ModelCellDevil
