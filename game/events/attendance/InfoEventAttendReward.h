#pragma once

#include <utility>

#include "engine/base/Vector.h"
#include "game/core/items/InfoItems.h"

// One day of the attendance for new or for returning players.
class InfoEventAttendReward : public Ref {
 public:
  virtual bool init() { return true; }

  // The first day is 1.
  int getDay() const { return _day; }
  void setDay(int day) { _day = day; }
  // Whether the day's gift was sent.
  bool isReward() const { return _isReward; }
  void setIsReward(bool isReward) { _isReward = isReward; }
  // One item, or none when this version of the game doesn't know it.
  Vector<InfoItems*> getListReward() const { return _items; }
  void setListReward(Vector<InfoItems*> items) { _items = std::move(items); }

 private:
  int _day = 0;
  bool _isReward = false;
  Vector<InfoItems*> _items;
};

using InfoEventNewAttendReward = InfoEventAttendReward;
using InfoEventReturnAttendReward = InfoEventAttendReward;
