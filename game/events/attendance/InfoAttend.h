#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

class InfoItems;
enum class E_TABLE;

// The gift of one day in a calendar of the daily or the monthly attendance.
class InfoAttend : public Ref {
 public:
  // All rows of a table; the column names the calendar that a row belongs to.
  static Vector<InfoAttend*> readAll(E_TABLE table, const std::string& typeColumn);
  virtual bool init() { return true; }

  // The calendar: a VIP level, or a month.
  int getType() const { return _type; }
  void setType(int type) { _type = type; }
  // Day 0 is a month's bonus.
  int getDay() const { return _day; }
  void setDay(int day) { _day = day; }
  // A new record each time; null when the row names no item.
  InfoItems* getReward() const;
  void setReward(std::string itemText) { _reward = std::move(itemText); }
  bool isReceive() const { return _isReceive; }
  void setReceive(bool isReceive) { _isReceive = isReceive; }

 private:
  int _type = 0;
  int _day = 0;
  std::string _reward;
  bool _isReceive = false;
};
