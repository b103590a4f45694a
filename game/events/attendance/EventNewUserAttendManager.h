/*
 * Offers the shared attendance logic to new players as a singleton, by giving the base class this
 * event's number and its request path.
 */
#pragma once

#include "game/core/TovSingleton.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/attendance/EventAttendance.h"

// The daily gifts for a new player.
class EventNewUserAttendManager : public TovSingleton<EventNewUserAttendManager>, public EventAttendance {
 public:
  EventNewUserAttendManager()
      : EventAttendance(this, timedEvent::newPlayerAttendance, "/event/newuserattendance") {}

  bool isNewUserEventCondition() const { return takesPart(); }
};
