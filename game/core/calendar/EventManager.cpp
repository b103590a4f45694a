/*
 * Holds two lists: the rows of the event table, loaded by init, and the events that the server
 * listed last. requestInfo fetches the second and responseInfo replaces it as a whole. The
 * questions about time compare its starts and ends with the corrected clock of UtilsDate, so their
 * answers change without a new reply.
 */
#include "game/core/calendar/EventManager.h"

#include <algorithm>
#include <utility>

#include "game/core/UtilsDate.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/net/ServerReply.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/shell/account/AccountManager.h"

bool EventManager::init() {
  setLoadOriginData();
  return true;
}

void EventManager::setLoadOriginData() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_DATE);
  // Without the table, the rows loaded before stay.
  if (!rows) return;
  _originData.clear();
  for (const Json& row : *rows) {
    InfoEventOriginData* data = InfoEventOriginData::create();
    data->setIdx(row["idx"].toInt());
    data->setEventIdx(row["event_idx"].toInt());
    data->setEventType(row["event_type"].toInt());
    data->setOtherData(row["other"].toText());
    _originData.push(data);
  }
}

void EventManager::requestInfo(std::function<void(bool)> done) {
  // Kept in a member until the reply comes; a later request puts its own callback in this place.
  _done = std::move(done);
  TovHttpNew request(HttpRequest::Type::POST, "/v1/event/info");
  request.setData("_userid", AccountManager::getInstance()->getUserID());
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
}

void EventManager::responseInfo(const ServerReply& reply) {
  const Json events = reply["_event"];
  // A reply without the list leaves the known events alone and reports false.
  if (events.isList()) {
    _activatedEvents.clear();
    for (const Json entry : events) {
      InfoActivatedEvent* event = InfoActivatedEvent::create();
      event->setIdx(entry["_idx"].toInt());
      event->setEventStart(entry["_event_start"].toTime());
      event->setEventEnd(entry["_event_end"].toTime());
      addActivatedEvent(event);
    }
  }
  // Called after the list was replaced, so the callback can already ask about the new events.
  _done.call(events.isList());
}

bool EventManager::isActivatedEvent(int idx) const {
  const InfoActivatedEvent* event = getActivatedEvent(idx);
  if (!event) return false;
  // The event dungeons are open for as long as the server lists them.
  if (idx == timedEvent::dungeon || idx == timedEvent::secondDungeon) return true;
  const int64_t now = UtilsDate::getInstance()->getTime();
  // Both ends are excluded: an event from 100 to 200 runs from 101 to 199.
  return event->getEventStart() < now && now < event->getEventEnd();
}

bool EventManager::runsTomorrow(int idx) const {
  constexpr int64_t day = 24 * 60 * 60;
  const InfoActivatedEvent* event = getActivatedEvent(idx);
  // The start is not looked at. With exactly 86400 seconds left the answer is false, with 86401 it
  // is true.
  return event && event->getEventEnd() - UtilsDate::getTime() > day;
}

InfoActivatedEvent* EventManager::getActivatedEvent(int idx) const {
  InfoActivatedEvent* last = nullptr;
  for (InfoActivatedEvent* event : _activatedEvents) {
    // The search goes on after a match, so of several entries with one number the last counts.
    if (event->getIdx() == idx) last = event;
  }
  return last;
}

int64_t EventManager::nextTurn(int64_t latest) const {
  const int64_t now = UtilsDate::getTime();
  for (const InfoActivatedEvent* event : _activatedEvents) {
    for (const int64_t turn : {event->getEventStart(), event->getEventEnd()}) {
      // At 100, an event from 50 to 150 gives 150 when `latest` is 200, and 120 when it is 120.
      if (turn > now) latest = std::min(latest, turn);
    }
  }
  return latest;
}

InfoEventOriginData* EventManager::getEventOriginDataByEventIdx(int eventIdx) const {
  for (InfoEventOriginData* data : _originData) {
    if (data->getEventIdx() == eventIdx) return data;
  }
  return nullptr;
}

std::string EventManager::getEventOhterDataByEventIdx(int eventIdx) const {
  const InfoEventOriginData* data = getEventOriginDataByEventIdx(eventIdx);
  return data ? data->getOtherData() : "";
}
