/*
 * Shows the hearts against their maximum and, below the maximum, a countdown to the next one.
 * redraw reads the manager and starts or ends a loop that calls tick once a second. When the time
 * is up, tick stops the loop and asks the server, and the lobby calls redraw on the time news,
 * which starts it anew. init starts no countdown, so redraw has to be called once from outside.
 */
#include "game/prison/lobby/PrisonHeartBox.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/SafeFormat.h"
#include "game/core/UtilsDate.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/PrisonRules.h"
#include "game/ui/Countdown.h"
#include "game/ui/Gauge.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"

bool PrisonHeartBox::init() {
  if (!NineSlice::init()) return false;
  setPicture("Assets/ui_common/base_box_1_13.png");
  setContentSize({224, 30});
  const float y = height() / 2;
  Node* gauge = ui::put(this, Sprite::create("Assets/ui/prison/progressbar_freepass_1.png"), {86, y});
  _bar = ui::addFill(gauge, "Assets/ui/prison/progressbar_freepass_2.png");
  _time = ui::put(gauge, ui::outlinedLabel("", {.size = 18}), ui::middle(gauge));
  ui::put(this, Sprite::create("Assets/icon/icon_freepass_2.png"), {10, y});
  _count = ui::put(this, ui::label("0/0", {.size = 20, .box = {70, 30}, .wraps = false}), {186, y});
  _bar->setName("UI_BAR_ENTER");
  _time->setName("UI_TEXT_TIME");
  _count->setName("UI_TEXT_ENTER");
  RefreshManager::getInstance()->addUI(E_REFRESH::CURRENCY, this);
  return true;
}

void PrisonHeartBox::refresh(E_REFRESH, const ValueMap&) {
  // Currency news comes for other things too, so an unchanged number leaves the running countdown
  // alone.
  if (PrisonManager::getInstance()->getHeart() != _shownHearts) redraw();
}

void PrisonHeartBox::redraw() {
  // Ends the earlier loop first, or two would tick side by side.
  stopActions();
  const PrisonManager* prison = PrisonManager::getInstance();
  _shownHearts = prison->getHeart();
  _count->setString(SafeFormat::fill("%d/%d", prison->getHeart(), prison->getHeartMax()));
  if (prison->getHeart() < prison->getHeartMax()) {
    // The call stands before the wait, so the bar and time are right at once and not a second
    // later.
    run(action::forever(action::sequence(action::call([this] { tick(); }), action::wait(1))));
    return;
  }
  _bar->setPercent(100);
  _time->setString("MAX");
}

void PrisonHeartBox::tick() {
  PrisonManager* prison = PrisonManager::getInstance();
  const ui::TimeLeft left(prison->getHeartTime() - UtilsDate::getTime());
  // The bar fills as the time runs down: a quarter of secondsPerHeart left gives 75.
  _bar->setPercent(100 - 100.0f * static_cast<float>(left.total) / prisonRules::secondsPerHeart);
  _time->setString(UtilsDate::getTimeString(left.total, UtilsDate::DURATION_MINUTES));
  if (left.total > 0) return;
  // Stopped before asking, or a new request would go out each second until the answer came.
  stopActions();
  prison->requestInfoTime(prison->getPrisonType());
}
