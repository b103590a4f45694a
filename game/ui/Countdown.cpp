/*
 * Splits a span of seconds into units, writes it as text and lets labels count down. countDown
 * draws once directly, then a named timer on the label draws each second until nothing is left.
 */
#include "game/ui/Countdown.h"

#include <algorithm>

#include "game/core/UtilsDate.h"
#include "game/ui/CText.h"
#include "game/ui/Ui.h"

// 90061 seconds give 1 day, 1 hour, 1 minute and 1 second. The units are computed from total, so
// it has to stay the first member declared.
ui::TimeLeft::TimeLeft(long long allSeconds)
    : total(std::max(allSeconds, 0LL)),
      days(static_cast<int>(total / 86400)),
      hours(static_cast<int>(total / 3600 % 24)),
      minutes(static_cast<int>(total / 60 % 60)),
      seconds(static_cast<int>(total % 60)) {}

void ui::countDown(CText* label, long long end, std::function<std::string(TimeLeft)> write,
                   std::function<void()> onOver) {
  static constexpr const char* timer = "countdown";
  const auto draw = [label, end, write = std::move(write)] {
    const TimeLeft left(end - UtilsDate::getTime());
    label->setString(write(left));
    return left.total > 0;
  };
  draw();
  // Ends the countdown of an earlier call, so that the new moment and writer take over.
  label->stopTimer(timer);
  label->startTimer(
      timer,
      [label, draw, onOver = std::move(onOver)](float) {
        if (draw()) return;
        // Stopped before onOver runs, so that onOver can start a new countdown on this label under
        // the same timer name.
        label->stopTimer(timer);
        if (onOver) onOver();
      },
      1);
}

std::string ui::asClock(TimeLeft left) {
  return UtilsDate::getTimeString(left.total, UtilsDate::DURATION);
}

std::string ui::daysAndHours(TimeLeft left) {
  if (left.days > 0 || left.hours > 0) return text("t_ui_event_bingo_timer_1", left.days, left.hours);
  return text("t_ui_minute", left.minutes);
}

std::string ui::duration(int seconds) {
  return seconds % 60 == 0 ? text("t_ui_minute", seconds / 60) : text("t_ui_second", seconds);
}
