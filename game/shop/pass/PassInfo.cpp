/*
 * Reads a season's pass from the server's reply and works out sale, level and rewards from it on
 * demand. Level, progress and rewards all follow from _point and the steps, so nothing derived is
 * stored that could go stale. The level needs the steps in ascending order, as they are kept just
 * as they arrive.
 */
#include "game/shop/pass/PassInfo.h"

#include <algorithm>

#include "game/core/Json.h"
#include "game/core/UtilsDate.h"

bool PassInfo::init(const Json& reply) {
  _season = reply["_season"].toInt();
  // The server's names mislead: its plain "reset" is the end of the sale.
  _purchaseTime = reply["_reset_time"].toTime();
  _resetTime = reply["_init_reset_time"].toTime();
  _point = reply["_point"].toCount();
  _bought = reply["_is_buy_pass"].toBool();
  // A column that the list leaves out keeps badge 0.
  for (const Json badge : reply["_finish_badge_list"]) {
    const auto column = static_cast<E_PASS_REWARD_TYPE>(badge["type"].toInt());
    if (column == E_PASS_REWARD_TYPE::FREE) _badgeFree = badge["type_params"].toInt();
    if (column == E_PASS_REWARD_TYPE::PUR) _badgePur = badge["type_params"].toInt();
  }
  for (const Json step : reply["_pass_info_list"]) _steps.push(PassStep::create(step));
  return true;
}

bool PassInfo::isForSale() const {
  constexpr int closingSeconds = 600;
  // With 601 seconds left it is still for sale, with 600 no longer; isMissed() is true from then
  // on.
  return !_bought && _purchaseTime > UtilsDate::getTime() + closingSeconds;
}

bool PassInfo::isMissed() const {
  return !_bought && !isForSale();
}

// --- Level --------------------------------------------------------------------------------------

PassStep* PassInfo::getStep(int idx) const {
  for (PassStep* step : _steps)
    if (step->getIdx() == idx) return step;
  return nullptr;
}

int PassInfo::getLevel() const {
  int level = 0;
  for (const PassStep* step : _steps) {
    // Stops at the first step out of reach. With steps 1, 2 and 3 at 0, 100 and 250, 120 points
    // give level 2, getExp() 20 and getExpNext() 150.
    if (!isReached(*step)) break;
    level = step->getIdx();
  }
  return level;
}

bool PassInfo::isLevelFinish() const {
  return !_steps.empty() && getLevel() == _steps.back()->getIdx();
}

int PassInfo::getExp() const {
  const PassStep* step = getStep(getLevel());
  return step ? _point - step->getPoint() : 0;
}

int PassInfo::getExpNext() const {
  // Stands in when there is no step for the present level or none after it.
  constexpr int unknown = 999;
  const PassStep* step = getStep(getLevel());
  const PassStep* next = getStep(getLevel() + 1);
  return step && next ? next->getPoint() - step->getPoint() : unknown;
}

// --- Rewards ------------------------------------------------------------------------------------

bool PassInfo::isEarned(const PassStep& step, E_PASS_REWARD_TYPE column) const {
  return isReached(step) && (column == E_PASS_REWARD_TYPE::FREE || _bought);
}

int PassInfo::firstWaitingRow(E_PASS_REWARD_TYPE column) const {
  // Counts positions in the list, which need not match the steps' own numbers.
  int row = 0;
  for (const PassStep* step : _steps) {
    if (isEarned(*step, column) && !step->isTaken(column)) return row;
    ++row;
  }
  return -1;
}

bool PassInfo::isReward() const {
  return firstWaitingRow(E_PASS_REWARD_TYPE::FREE) >= 0 || firstWaitingRow(E_PASS_REWARD_TYPE::PUR) >= 0;
}

bool PassInfo::isAllTaken(E_PASS_REWARD_TYPE column) const {
  // An empty ladder counts as all taken.
  return std::all_of(_steps.begin(), _steps.end(),
                     [column](const PassStep* step) { return step->isTaken(column); });
}
