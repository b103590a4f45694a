#pragma once

#include <cstdint>

#include "engine/base/Ref.h"

// A season's pass.
// TODO(shop): season, points, steps and badges.
class PassInfo : public Ref {
 public:
  static PassInfo* create() { return make<PassInfo>(); }
  bool init() { return true; }

  bool isBuyPass() const { return _bought; }
  void setBuyPass(bool bought) { _bought = bought; }
  // Whether one waits to be collected.
  bool isReward() const { return _hasReward; }
  void setReward(bool hasReward) { _hasReward = hasReward; }
  // When its benefits end, in seconds since the epoch.
  int64_t getResetTime() const { return _resetTime; }
  void setResetTime(int64_t time) { _resetTime = time; }

 private:
  bool _bought = false;
  bool _hasReward = false;
  int64_t _resetTime = 0;
};
