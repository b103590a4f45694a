#pragma once

#include "engine/base/Ref.h"

// A synthesis that is under way, or whose loot waits to be collected.
class InfoLootSyntheticSlot : public Ref {
 public:
  static InfoLootSyntheticSlot* create(int idx, float seconds) {
    return make<InfoLootSyntheticSlot>(idx, seconds);
  }
  bool init(int idx, float seconds) {
    _idx = idx;
    _time = seconds;
    return true;
  }

  int getIdx() const { return _idx; }
  // The seconds that are left. The scenes count them down, also below 0.
  float getTime() const { return _time; }
  void setTime(float seconds) { _time = seconds; }
  bool isFinished() const { return _time <= 0; }

 private:
  int _idx = 0;
  float _time = 0;
};
