#pragma once

#include <cstdint>

class Call;
class Json;

// When the timed events run. Their numbers are named in game/core/calendar/TimedEvents.h.
namespace events {

// One run of an event, from a midnight to a midnight.
struct Round {
  explicit operator bool() const { return end > 0; }
  // The number of its first day, for `Document::keptFor`.
  int firstDay() const;
  // Whether it is the round that had this start, perhaps in another time zone, where midnight is at another
  // moment.
  bool hadStart(int64_t saved) const;

  int64_t start = 0;
  int64_t end = 0;
};

// The round that runs now for the player who asks; false when there is none.
Round running(Call& call, int event);
// The same, and while the event that closes it runs, the round that has just ended.
Round runningOrClosing(Call& call, int event, int closingEvent);
// What the event's row has in "other".
Json settings(Call& call, int event);

// The player is here today. His first day, and a day after a week away, begin events of his own.
void noteVisit(Call& call, int player);
// The midnight that began the day of his last visit; 0 before the first.
int64_t lastVisit(Call& call, int player);

}  // namespace events
