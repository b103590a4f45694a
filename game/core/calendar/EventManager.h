#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/Json.h"
#include "game/core/TovSingleton.h"
#include "game/core/calendar/InfoActivatedEvent.h"
#include "game/core/calendar/InfoEventOriginData.h"
#include "game/core/net/StoredCallback.h"

class ServerReply;

// Which timed events run now. The server says so; the event table holds their settings.
class EventManager : public TovSingleton<EventManager> {
 public:
  bool init() override;
  void setLoadOriginData();

  // Asks the server which events run.
  void requestInfo(std::function<void(bool succeeded)> done);

  bool isActivatedEvent(int idx) const;
  // False on its last day.
  bool runsTomorrow(int idx) const;
  // Null when the server doesn't list it.
  InfoActivatedEvent* getActivatedEvent(int idx) const;
  // When the next of the listed events begins or ends, but `latest` at the latest.
  int64_t nextTurn(int64_t latest) const;
  void addActivatedEvent(InfoActivatedEvent* event) { _activatedEvents.push(event); }

  // The first row of the event, or null.
  InfoEventOriginData* getEventOriginDataByEventIdx(int eventIdx) const;
  // The event's own settings as JSON text.
  std::string getEventOhterDataByEventIdx(int eventIdx) const;
  Json getSettings(int eventIdx) const { return Json::parse(getEventOhterDataByEventIdx(eventIdx)); }

 private:
  void responseInfo(const ServerReply& reply);

  StoredCallback<bool> _done;
  Vector<InfoActivatedEvent*> _activatedEvents;
  Vector<InfoEventOriginData*> _originData;
};
