/*
 * Lets the player choose how many half hours to buy off a party's run, and sends the request. The
 * panel draws the controls and reports presses, while this class holds the chosen units and the
 * price of one. Each update looks the party up again by its number, and closes the popup once the
 * party is gone or its time is up.
 */
#include "game/adventure/parties/PopupAdventureTimeReduction.h"

#include "game/adventure/AdventureManager.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TimeSkipPanel.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr long long secondsOfUnit = 30 * 60;

long long secondsLeftOf(const InfoAdventureParty& party) {
  return party.getEndTime() - UtilsDate::getTime();
}

}  // namespace

bool PopupAdventureTimeReduction::init(int partyIdx) {
  if (!initFrame(TimeSkipPanel::size, ui::text("t_ui_expedition_cat_skill_title_1"))) return false;
  _partyIdx = partyIdx;
  _unitPrice = AdventureManager::getInstance()->getSettingInt("advt_time_skip_cost", 20);
  // Needs _unitPrice, so it follows the line that reads it. The choice starts at one unit and
  // drops to none if the coins don't pay for it.
  if (affordableUnits() < 1) _units = 0;
  _panel = TimeSkipPanel::create(
      ui::text("t_ui_advt_time_skip_msg"), [this](int by) { onClickArrow(by); },
      [this] { onClickReduction(); });
  _frame->add(_panel);
  drawPrice();
  if (party()) refreshTimer(secondsLeftOf(*party()));
  startUpdate();
  return true;
}

const InfoAdventureParty* PopupAdventureTimeReduction::party() const {
  return AdventureManager::getInstance()->getInfoParty(_partyIdx);
}

long long PopupAdventureTimeReduction::affordableUnits() const {
  // A free unit has no limit by coins, and the division below must not meet a zero. The value
  // still fits the int that onClickArrow casts to.
  if (_unitPrice <= 0) return std::numeric_limits<int>::max();
  return TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin()) / _unitPrice;
}

void PopupAdventureTimeReduction::drawPrice() {
  _panel->drawPrice(_units * _unitPrice);
}

void PopupAdventureTimeReduction::update(float) {
  if (party() && secondsLeftOf(*party()) > 0) return refreshTimer(secondsLeftOf(*party()));
  // Stopped before the popup hides, so that a later tick can't show the notice again.
  stopUpdate();
  if (!party()) guild::showNotice("t_ui_error_30");
  hide();
}

void PopupAdventureTimeReduction::refreshTimer(long long secondsLeft) {
  _panel->drawTimeLeft(secondsLeft);
  _panel->drawTimeAfter(secondsLeft - _units * secondsOfUnit);
}

void PopupAdventureTimeReduction::onClickArrow(int by) {
  if (!party()) return;
  // A begun half hour counts as a whole unit: 3000 seconds left allow 3000 / 1800 + 1 = 2 units,
  // or fewer if the coins run out first.
  const int most = static_cast<int>(std::min(secondsLeftOf(*party()) / secondsOfUnit + 1, affordableUnits()));
  _units = most < 1 ? 0 : TimeSkipPanel::goRound(_units + by, most);
  drawPrice();
}

void PopupAdventureTimeReduction::onClickReduction() {
  if (!party()) return;
  auto close = PopupLoading::whenAnswered(this, [this] { hide(); });
  AdventureManager::getInstance()->requestAdventureTimeReduction(
      [close, onResult = _onResult](bool succeeded, int code) mutable {
        close();
        if (onResult) onResult(succeeded, code);
      },
      party()->getInfoStage(), _units * _unitPrice);
}
