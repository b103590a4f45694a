#pragma once

#include <functional>
#include <string>

class CText;

namespace ui {

// A span of time in whole units; all 0 when it is below 0.
struct TimeLeft {
  explicit TimeLeft(long long allSeconds);

  // For a text that has no place for the days.
  int allHours() const { return days * 24 + hours; }

  long long total;
  int days;
  int hours;
  int minutes;
  int seconds;
};

// Lets a label count down to a moment of UtilsDate::getTime, at once and then each second:
//
//   ui::countDown(label, end, [](ui::TimeLeft left) { return ui::text(key, left.days, left.hours); });
//
// At the end it stops and calls `onOver`, but never before this call has returned. A label has one countdown.
void countDown(CText* label, long long end, std::function<std::string(TimeLeft)> write,
               std::function<void()> onOver = nullptr);

// As a clock shows it, with the hours not wrapped: 25:01:01.
std::string asClock(TimeLeft left);
// For what lasts for days: 2 d 5 h, and in the last hour 59 min.
std::string daysAndHours(TimeLeft left);
// For how long something lasts: 30 min, or 90 s for what is no whole number of minutes.
std::string duration(int seconds);

}  // namespace ui
