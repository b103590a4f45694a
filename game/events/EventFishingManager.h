#pragma once

#include "game/core/TovSingleton.h"

// The fishing event.
// TODO(events): the pond, its board and the server requests, which bring the counts.
class EventFishingManager : public TovSingleton<EventFishingManager> {
 public:
  int getBaitCount() const { return 0; }
  int getPearlCount() const { return 0; }
};
