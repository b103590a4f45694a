/*
 * Plain record that setters fill and getters read, with no checks on the numbers stored.
 */
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/core/items/InfoItems.h"

// A reward for summoning spirits, and the mileage that it takes.
class InfoRaidMileageReward : public Ref {
 public:
  static InfoRaidMileageReward* create() { return make<InfoRaidMileageReward>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  int getValue() const { return _value; }
  void setValue(int value) { _value = value; }
  // Returns the list by value, so adding to or clearing the result leaves the record's own list as
  // it was.
  Vector<InfoItems*> getListReward() const { return _rewards; }
  void setListReward(const Vector<InfoItems*>& rewards) { _rewards = rewards; }

 private:
  int _idx = 0;
  int _value = 0;
  Vector<InfoItems*> _rewards;
};
