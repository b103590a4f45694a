/*
 * Fixes a moment to one local day number, from which weeks, months and dates follow by plain
 * arithmetic. Only startOf goes back to a moment, by the time zone's rules, so that days of 23 or
 * 25 hours come out right.
 */
#include "server/base/Calendar.h"

#include <chrono>
#include <ctime>

namespace {

// The first day of the count was a Thursday.
constexpr int firstWeekday = 3;

std::chrono::year_month_day dateOf(int day) {
  return std::chrono::sys_days(std::chrono::days(day));
}

}  // namespace

Calendar::Calendar(int64_t moment) {
  const time_t seconds = moment;
  tm local{};
  localtime_r(&seconds, &local);
  // With the offset from UTC added, the division turns at local midnight: 23:30 UTC on day 0 is
  // day 1 at UTC+1.
  _day = static_cast<int>((moment + local.tm_gmtoff) / secondsPerDay);
}

int Calendar::week() const {
  return (_day + firstWeekday) / 7;
}

int Calendar::weekday() const {
  return (_day + firstWeekday) % 7;
}

int Calendar::month() const {
  const auto date = dateOf(_day);
  return (static_cast<int>(date.year()) - 1970) * 12 + static_cast<int>(static_cast<unsigned>(date.month())) -
         1;
}

int Calendar::dayOfMonth() const {
  return static_cast<int>(static_cast<unsigned>(dateOf(_day).day()));
}

int Calendar::dayOf(int month, int dayOfMonth) const {
  const std::chrono::sys_days date = dateOf(_day).year() / month / dayOfMonth;
  return static_cast<int>(date.time_since_epoch().count());
}

int64_t Calendar::nextMonth() const {
  const auto date = dateOf(_day);
  const std::chrono::sys_days last = date.year() / date.month() / std::chrono::last;
  return startOf(static_cast<int>(last.time_since_epoch().count()) + 1);
}

int64_t Calendar::startOf(int day) {
  // The library works out the date, and whether it has summer time.
  tm midnight{};
  midnight.tm_year = 70;
  // mktime carries surplus days over: day 31 is passed as 32 January and becomes 1 February.
  midnight.tm_mday = 1 + day;
  midnight.tm_isdst = -1;
  return mktime(&midnight);
}
