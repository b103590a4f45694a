#pragma once

#include "game/core/TovSingleton.h"

// The daily gifts for a player who has come back.
// TODO(events): the days, their gifts and the server requests.
class EventReturnAttendManager : public TovSingleton<EventReturnAttendManager> {
 public:
  // Whether the player takes part, and whether today's gift waits.
  bool isReturnEventCondition() const { return false; }
  bool isRewardCondition() const { return false; }
};
