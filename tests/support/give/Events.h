#pragma once

#include <limits>

#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/InfoActivatedEvent.h"

namespace give {

// The timed event runs from now on.
inline void event(int event) {
  InfoActivatedEvent* running = InfoActivatedEvent::create();
  running->setIdx(event);
  running->setEventEnd(std::numeric_limits<int>::max());
  EventManager::getInstance()->addActivatedEvent(running);
}

}  // namespace give
