#pragma once

#include <cstdint>

// The one calendar of all features: days, weeks (from Monday) and months turn at local midnight. Each has a
// running number; a feature saves it, and resets what it must when it next finds another one.
class Calendar {
 public:
  // Of a moment in seconds since the epoch.
  explicit Calendar(int64_t moment);

  // Counted from 1 January 1970.
  int day() const { return _day; }
  int week() const;
  int month() const;
  // From 0 for Monday.
  int weekday() const;
  // From 1.
  int dayOfMonth() const;

  // The moments at which the next ones begin.
  int64_t nextDay() const { return startOf(_day + 1); }
  int64_t nextWeek() const { return startOf(_day + 7 - weekday()); }
  int64_t nextMonth() const;
  static int64_t startOf(int day);

 private:
  int _day;
};
