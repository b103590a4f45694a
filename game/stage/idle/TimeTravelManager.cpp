/*
 * Keeps the skills and charges of the time jump and carries a jump from its calculation to its
 * reward. Charges are not counted up by a timer: _charges is the number at the moment _clock, and
 * the present number is worked out from the seconds since then. Skill levels set the length of a
 * jump, the time for a charge and the number of slots, and their maximum depends on the highest
 * floor reached. OnTimeTravel spends a charge and marks the reward as owed until OnReward grants
 * it; saves made in between still include that charge.
 */
#include "game/stage/idle/TimeTravelManager.h"

#include <algorithm>
#include <cmath>

#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/tables/ParameterManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/Saved.h"
#include "game/shell/platform/TovAnalyticsManager.h"

namespace {

constexpr const char* levelsKey = "k_travel_l";
constexpr const char* chargesKey = "k_travel_c";
constexpr const char* clockKey = "k_travel_t";

struct SkillRule {
  const char* nameKey = "";
  const char* optionKey = "";
  // The effect at level 0, and what each level changes.
  int effect = 0;
  // Negative where a level shortens something, as with the time for a charge.
  int perLevel = 0;
  // Levels that each of the unlock floors opens.
  int levelsPerUnlock = 0;
  int firstPrice = 0;
};
// Indexed by TimeTravelManager::Skill, so the order must match. At the top levels of 30, 30 and 6
// a jump lasts 1200 seconds, a charge takes 3600 and there are 9 slots. The time for a charge is a
// divisor and must stay above 0.
constexpr SkillRule skillRules[TimeTravelManager::skillCount] = {
    {"t_ui_time_jump_skill_timeup_title", "t_ui_time_jump_skill_timeup_mag", 600, 20, 10, 700},
    {"t_ui_time_jump_skill_chargetime_title", "t_ui_time_jump_skill_chargetime_mag", 4800, -40, 10, 400},
    {"t_ui_time_jump_skill_maxcount_title", "t_ui_time_jump_skill_maxcount_mag", 3, 1, 2, 5000},
};
// Must ascend, because getItemMaxLevelCondition returns the first one not yet passed.
constexpr int unlockFloors[] = {500, 2000, 3500};

SkillRule ruleOf(E_TIME_TRAVEL skill) {
  return skill >= 0 && skill < TimeTravelManager::skillCount ? skillRules[skill] : SkillRule();
}

int highFloor() {
  return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL);
}

}  // namespace

void TimeTravelManager::saveData() {
  std::string levels;
  for (const int level : _levels) levels += std::to_string(level) + ",";
  Saved::set(levelsKey, levels);
  // The marker for full is written as a real number. With 2 charges left and a reward owed, 3 are
  // saved.
  Saved::set(chargesKey, _charges == full ? getTimeTravelCountMax() : _charges + (_isRewardOwed ? 1 : 0));
  Saved::set(clockKey, _clock);
}

void TimeTravelManager::loadData() {
  _isRewardOwed = false;
  _levels.fill(0);
  E_TIME_TRAVEL skill = 0;
  for (const std::string& level : TovUtils::split(Saved::text(levelsKey), ','))
    _levels.set(skill++, std::max(TovUtils::toInt(level), 0));
  const long long clock = std::atoll(Saved::text(clockKey).c_str());
  _clock = clock > 0 ? clock : neverUsed;
  // Needs the levels loaded above, since they set the maximum that the count is clamped to. The
  // highest floor must be known as well, or getItemLevel would cut the slot level down.
  setTimeTravelCount(_clock == neverUsed ? full : Saved::integer(chargesKey, full));
}

// --- Skills -------------------------------------------------------------------------------------

int TimeTravelManager::getItemLevel(E_TIME_TRAVEL skill) {
  _levels.set(skill, std::min(_levels.get(skill), getItemMaxLevel(skill)));
  return _levels.get(skill);
}

int TimeTravelManager::getItemMaxLevel(E_TIME_TRAVEL skill) const {
  // A floor counts once it is passed: a highest floor of 500 opens nothing, and 2500 opens two
  // steps, so 20 levels of length or 4 slots.
  const auto unlocked = std::count_if(std::begin(unlockFloors), std::end(unlockFloors),
                                      [](int floor) { return highFloor() > floor; });
  return static_cast<int>(unlocked) * ruleOf(skill).levelsPerUnlock;
}

int TimeTravelManager::getItemMaxLevelCondition() const {
  for (const int floor : unlockFloors) {
    if (highFloor() <= floor) return floor;
  }
  return 0;
}

double TimeTravelManager::getItemEffect(E_TIME_TRAVEL skill, int level) const {
  return ruleOf(skill).effect + static_cast<double>(ruleOf(skill).perLevel) * level;
}

double TimeTravelManager::getItemEffectSub(E_TIME_TRAVEL skill, int level) const {
  // Drops the sign, so that level 5 of the charge time reads as 200 seconds saved rather than
  // -200.
  return std::abs(static_cast<double>(ruleOf(skill).perLevel)) * level;
}

int TimeTravelManager::effectOf(E_TIME_TRAVEL skill) {
  return static_cast<int>(getItemEffect(skill, getItemLevel(skill)));
}

int TimeTravelManager::getItemPrice(E_TIME_TRAVEL skill, int level) const {
  const int next = level + 1;
  const int firstPrice = ruleOf(skill).firstPrice;
  if (skill == CHARGE_SLOTS) return next * firstPrice;
  // Every fifth level takes the price a leap further; prices are whole hundreds.
  const int weight = next + 9 * (next / 5);
  // For the jump length, level 4 has weight 4 and costs 1300, while level 5 has weight 5 + 9 = 14
  // and costs 2100.
  const int exact = text::toInt(std::pow(weight, double{0.4f}) * firstPrice);
  // Rounds up: 1218 becomes 1300, and 700 stays 700.
  return (exact + 99) / 100 * 100;
}

std::string TimeTravelManager::getItemNameKey(E_TIME_TRAVEL skill) const {
  return ruleOf(skill).nameKey;
}

std::string TimeTravelManager::getItemOptionKey(E_TIME_TRAVEL skill) const {
  return ruleOf(skill).optionKey;
}

bool TimeTravelManager::OnItemLevel(E_TIME_TRAVEL skill) {
  UserInfoMoney* money = UserInfoMoney::getInstance();
  const int level = getItemLevel(skill);
  const int price = getItemPrice(skill, level);
  if (level >= getItemMaxLevel(skill) || money->getGem() < price) return false;
  money->setGem(-price, true);
  // Set before the charge is added, because the new level raises the maximum that the count is
  // clamped to.
  _levels.set(skill, level + 1);
  // The new slot comes filled.
  if (skill == CHARGE_SLOTS) addTimeTravelCount();
  saveData();
  return true;
}

// --- Charges ------------------------------------------------------------------------------------

int64_t TimeTravelManager::chargedSeconds() {
  // Without this the marker -1 would count as a time, and all the seconds since the epoch would
  // turn into charges.
  if (_clock == neverUsed) return 0;
  const int64_t now = UtilsDate::getTime();
  _clock = std::min(_clock, now);
  return now - _clock;
}

// Sets the count as of _clock and leaves the clock alone, so charges regained since then still
// come on top.
void TimeTravelManager::setTimeTravelCount(int64_t count) {
  _charges = count == full ? getTimeTravelCountMax() : std::clamp<int64_t>(count, 0, getTimeTravelCountMax());
}

int TimeTravelManager::getTimeTravelCount() {
  setTimeTravelCount(_charges);
  // With 0 charges at the clock, 10000 seconds gone and 4800 for each, 2 have come back.
  const int64_t regained = chargedSeconds() / effectOf(CHARGE_TIME);
  return static_cast<int>(std::min<int64_t>(_charges + regained, getTimeTravelCountMax()));
}

void TimeTravelManager::addTimeTravelCount() {
  setTimeTravelCount(_charges == full ? full : _charges + 1);
  saveData();
}

int TimeTravelManager::getTimeTravelChangeTime() {
  const int interval = effectOf(CHARGE_TIME);
  if (getTimeTravelCount() >= getTimeTravelCountMax()) return interval;
  // In the same example 10000 % 4800 = 400 seconds are already gathered, so 4400 remain.
  return interval - static_cast<int>(chargedSeconds() % interval);
}

bool TimeTravelManager::OnTimeTravel() {
  const int charges = getTimeTravelCount();
  if (charges < 1) return false;
  const bool isFirst = _clock == neverUsed;
  // With full slots no charge was on its way, so the wait begins now. Otherwise the clock moves on
  // by whole intervals: after 10000 seconds by 9600, which keeps 400.
  if (charges >= getTimeTravelCountMax()) {
    _clock = UtilsDate::getTime();
  } else {
    // The charge that is on its way keeps what it has gathered.
    _clock += chargedSeconds() - chargedSeconds() % effectOf(CHARGE_TIME);
  }
  // The count was taken before the clock moved and includes the regained charges, so it fits the
  // new clock.
  _charges = charges - 1;
  _isRewardOwed = true;
  saveData();
  TovAnalyticsManager::LogEvent("m_dailycount_timejump", false);
  if (isFirst) TovAnalyticsManager::LogEvent("m_first_timejump", true);
  return true;
}

// --- The jump -----------------------------------------------------------------------------------

void TimeTravelManager::OnRewardCalculation() {
  const double seconds = getJumpSeconds();
  const double haste = ParameterManager::getInstance()->getParameterInteger("timejump_speed");
  calculate(IdleFight::Terms{seconds, haste, highFloor()}, [](IdleGains& gains) {
    gains.gems /= 10;
    // A jump of a single floor is not worth a charge.
    if (gains.floors <= 1) gains.floors = 0;
  });
}

void TimeTravelManager::OnReward() {
  // The debt is cleared only after the grant, and the save that follows is the first to count the
  // charge as spent.
  grant(false);
  _isRewardOwed = false;
  saveData();
}
