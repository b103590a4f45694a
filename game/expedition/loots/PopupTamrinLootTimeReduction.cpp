/*
 * Lets the player choose how many units of time to buy for one slot, and shows the price and the
 * time that would remain. The slot is looked up in the manager at each use, and the popup closes
 * itself when it has gone. The purchase goes through the manager, whose answer is passed on before
 * the popup hides.
 */
#include "game/expedition/loots/PopupTamrinLootTimeReduction.h"

#include "engine/base/Text.h"
#include "game/core/tables/ParameterManager.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TimeSkipPanel.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

bool PopupTamrinLootTimeReduction::init(int slot) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _slot = slot;
  // The parameter's whole number is the price of a unit, and its fraction the minutes.
  const auto* parameters = ParameterManager::getInstance();
  _unitPrice = parameters->getParameterInteger("expedition_cat_loot_make_time");
  _minutesOfUnit = text::toInt(parameters->getParameterDouble("expedition_cat_loot_make_time"));

  _frame->setContentSize(TimeSkipPanel::size);
  addTitle(ui::text("t_ui_expedition_cat_skill_title_1"), 28);
  addCloseButton();
  _panel = TimeSkipPanel::create(
      ui::text("t_ui_loots_time_reduction_1"), [this](int by) { onClickArrow(by); },
      [this] { onClickReduction(); });
  _frame->add(_panel);
  _panel->drawTimeLeft(secondsLeft());
  drawOffer();
  startUpdate();
  return true;
}

const InfoLootSyntheticSlot* PopupTamrinLootTimeReduction::slot() const {
  return LootsManager::getInstance()->getInfoSyntheticSlot(_slot);
}

// Whole seconds, never below 0, and 0 when the slot is gone.
long long PopupTamrinLootTimeReduction::secondsLeft() const {
  return slot() ? std::max(static_cast<long long>(slot()->getTime()), 0LL) : 0;
}

void PopupTamrinLootTimeReduction::drawOffer() {
  _panel->drawPrice(price());
  // Two units of 30 minutes take off 3600 seconds, so 5400 left become 1800. The 60LL makes the
  // product 64 bits wide.
  _panel->drawTimeAfter(secondsLeft() - 60LL * _count * _minutesOfUnit);
}

void PopupTamrinLootTimeReduction::update(float) {
  if (slot()) return _panel->drawTimeLeft(secondsLeft());
  // Updates stop first, so that the notice is shown once.
  stopUpdate();
  PopupDefault::showNotice("t_ui_error_30");
  hide();
}

void PopupTamrinLootTimeReduction::onClickArrow(int by) {
  if (!slot()) return;
  constexpr int hour = 3600;
  // The bound is the whole hours left plus one: 5400 seconds give 2, and 1800 give 1, so there is
  // always a unit to buy.
  _count = TimeSkipPanel::goRound(_count + by, static_cast<int>(secondsLeft() / hour) + 1);
  drawOffer();
}

void PopupTamrinLootTimeReduction::onClickReduction() {
  LootsManager::getInstance()->requestLootsSynthesizeTimeReduction(
      PopupLoading::whenAnswered(this, &PopupTamrinLootTimeReduction::callbakcReduction), _slot, _count,
      price());
}

void PopupTamrinLootTimeReduction::callbakcReduction(bool succeeded, int code) {
  // The callback is a member, so it runs before hide, which may end the popup's life. The popup
  // closes after a failure as well.
  if (_callbackResult) _callbackResult(succeeded, code);
  hide();
}
