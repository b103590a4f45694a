/*
 * Makes the clock's label and, if the event is found, starts its countdown with the caller's
 * function for the text.
 */
#include "game/seasonal/cooperation/CooperationClock.h"

#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"

CText* cooperationClock(std::function<std::string(ui::TimeLeft)> write) {
  CText* clock =
      ui::outlinedLabel(ui::text("t_ui_raid_event_time_remain", 0, 0, 0), {.color = {255, 255, 0}});
  const EventManager* events = EventManager::getInstance();
  // The closing phase goes first: while it is active, its end is counted down to, not the event's.
  const bool isClosing = events->isActivatedEvent(timedEvent::cooperationOver);
  const int phase = isClosing ? timedEvent::cooperationOver : timedEvent::cooperation;
  // Without an active event no countdown starts, and the label keeps its text with three zeros.
  if (const InfoActivatedEvent* event = events->getActivatedEvent(phase))
    ui::countDown(clock, event->getEventEnd(), std::move(write));
  return clock;
}
