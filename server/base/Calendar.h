#pragma once

#include <cstdint>

// The one calendar of all features: days, weeks (from Monday) and months turn at local midnight. Each has a
// running number; a feature saves it, and resets what it must when it next finds another one.
class Calendar {
 public:
  static constexpr int secondsPerDay = 24 * 60 * 60;

  // The calendar at a moment, given in seconds since the epoch.
  explicit Calendar(int64_t moment);

  // Days are counted from 1 January 1970.
  int day() const { return _day; }
  int week() const;
  int month() const;
  // Monday is 0.
  int weekday() const;
  // The first of a month is 1.
  int dayOfMonth() const;
  // The day of a date in this year; January is 1.
  int dayOf(int month, int dayOfMonth) const;

  // The moments at which the next ones begin.
  int64_t nextDay() const { return startOf(_day + 1); }
  int64_t nextWeek() const { return startOf(_day + 7 - weekday()); }
  int64_t nextMonth() const;
  static int64_t startOf(int day);

 private:
  int _day;
};
