#pragma once

#include "game/core/TovSingleton.h"

// The daily gifts for a new player.
// TODO(events): the days, their gifts and the server requests.
class EventNewUserAttendManager : public TovSingleton<EventNewUserAttendManager> {
 public:
  // Whether the player takes part, and whether today's gift waits.
  bool isNewUserEventCondition() const { return false; }
  bool isRewardCondition() const { return false; }
};
