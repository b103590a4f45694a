#pragma once

#include <cstdint>

class Call;

// When the timed events run. Their numbers are named in game/core/calendar/TimedEvents.h.
namespace events {

// One run of an event, from a midnight to a midnight.
struct Round {
  explicit operator bool() const { return end > 0; }

  // It tells the rounds of an event apart: who saves it knows when a new one has begun.
  int64_t start = 0;
  int64_t end = 0;
};

// The round that runs now for the player who asks; false when there is none.
Round running(Call& call, int event);

// The player is here today. His first day, and a day after a week away, begin events of his own.
void noteVisit(Call& call, int player);
// The midnight that began the day of his last visit; 0 before the first.
int64_t lastVisit(Call& call, int player);

}  // namespace events
