#pragma once

#include "game/core/TovSingleton.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/attendance/EventAttendance.h"

// The daily gifts for a player who has come back.
class EventReturnAttendManager : public TovSingleton<EventReturnAttendManager>, public EventAttendance {
 public:
  EventReturnAttendManager()
      : EventAttendance(this, timedEvent::returnAttendance, "/event/returnuserattendance") {}

  bool isReturnEventCondition() const { return takesPart(); }
};
