#pragma once

#include <cstdint>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/shop/pass/PassStep.h"

// A season's pass as the server last told of it. The game never adds points itself.
class PassInfo : public Ref {
 public:
  static PassInfo* create(const Json& reply) { return make<PassInfo>(reply); }
  bool init(const Json& reply);

  int getSeason() const { return _season; }
  // When the sale ends, and when the benefits of a bought pass do, in seconds since the epoch.
  int64_t getPurchaseTime() const { return _purchaseTime; }
  int64_t getResetTime() const { return _resetTime; }
  void setResetTime(int64_t time) { _resetTime = time; }
  // Stays true after the benefits have ended.
  bool isBuyPass() const { return _bought; }
  void setBuyPass(bool bought) { _bought = bought; }
  // Not bought, with more than ten minutes of the sale left.
  bool isForSale() const;
  // Not bought, and too late for it.
  bool isMissed() const;

  // The badges with which the columns end; 0 means none.
  int getBadgeFree() const { return _badgeFree; }
  int getBadgePur() const { return _badgePur; }

  // The ladder from its lowest step on.
  const Vector<PassStep*>& getListStep() const { return _steps; }
  // Null when no step has that number.
  PassStep* getStep(int idx) const;

  int getPoint() const { return _point; }
  // The number of the last step that the points reach; 0 before the first.
  int getLevel() const;
  bool isLevelFinish() const;
  // The points that were earned within the level, and those between it and the next one.
  int getExp() const;
  int getExpNext() const;

  bool isReached(const PassStep& step) const { return _point >= step.getPoint(); }
  // Whether the player has a right to a reward, taken or not.
  bool isEarned(const PassStep& step, E_PASS_REWARD_TYPE column) const;
  // The row of the first reward of a column that can be taken now; -1 when there is none.
  int firstWaitingRow(E_PASS_REWARD_TYPE column) const;
  // Whether any reward can be taken now.
  bool isReward() const;
  bool isAllTaken(E_PASS_REWARD_TYPE column) const;

 private:
  int _season = 0;
  int64_t _purchaseTime = 0;
  int64_t _resetTime = 0;
  int _point = 0;
  bool _bought = false;
  int _badgeFree = 0;
  int _badgePur = 0;
  Vector<PassStep*> _steps;
};
