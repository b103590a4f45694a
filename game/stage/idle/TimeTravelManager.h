#pragma once

#include <cstdint>
#include <string>

#include "game/core/TovSingleton.h"
#include "game/player/Slots.h"
#include "game/stage/idle/IdleRewards.h"

// A skill of the time jump, see TimeTravelManager::Skill.
using E_TIME_TRAVEL = int;

// Jumps in time, which pay at once what some minutes of play would earn. Each costs a charge, and charges
// come back by themselves.
class TimeTravelManager : public TovSingleton<TimeTravelManager>, public IdleRewards {
 public:
  enum Skill : E_TIME_TRAVEL { JUMP_LENGTH, CHARGE_TIME, CHARGE_SLOTS };
  static constexpr int skillCount = 3;

  void saveData();
  void loadData();

  // --- Skills; a number that names none gives 0 or ""
  // A level above the maximum falls to it for good.
  int getItemLevel(E_TIME_TRAVEL skill);
  int getItemMaxLevel(E_TIME_TRAVEL skill) const;
  // The floor beyond which the maximum levels rise next; 0 when they are at their top.
  int getItemMaxLevelCondition() const;
  // Seconds of a jump, seconds for a charge, and charges; and the level's share of that.
  double getItemEffect(E_TIME_TRAVEL skill, int level) const;
  double getItemEffectSub(E_TIME_TRAVEL skill, int level) const;
  // Gems for the level after the given one.
  int getItemPrice(E_TIME_TRAVEL skill, int level) const;
  std::string getItemNameKey(E_TIME_TRAVEL skill) const;
  std::string getItemOptionKey(E_TIME_TRAVEL skill) const;
  // Buys the next level; false at the maximum and with too few gems.
  bool OnItemLevel(E_TIME_TRAVEL skill);
  // The length of a jump at the present level.
  int getJumpSeconds() { return effectOf(JUMP_LENGTH); }

  // --- Charges
  static constexpr int64_t full = -1;
  int getTimeTravelCount();
  int getTimeTravelCountMax() { return effectOf(CHARGE_SLOTS); }
  void setTimeTravelCount(int64_t count);
  void addTimeTravelCount();
  // Seconds until the next charge.
  int getTimeTravelChangeTime();
  // Spends one; false without any. A game that ends before OnReward has it again at its next start.
  bool OnTimeTravel();

  // --- The jump
  // Starts the job itself: call it on the engine thread.
  void OnRewardCalculation();
  // Grants what was calculated.
  void OnReward();

 private:
  static constexpr int64_t neverUsed = -1;

  int effectOf(E_TIME_TRAVEL skill);
  // Seconds since the charge clock; 0 while it has never run. One from a time when the device's clock was
  // ahead begins anew.
  int64_t chargedSeconds();

  Slots<int, JUMP_LENGTH, CHARGE_SLOTS> _levels;
  // The charges that there were at the time of the clock, in seconds since the epoch.
  int64_t _charges = full;
  int64_t _clock = neverUsed;
  // From spending a charge until its reward is granted. So long the save still counts that charge.
  bool _isRewardOwed = false;
};
