#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"

// A row of the event table.
class InfoEventOriginData : public Ref {
 public:
  static InfoEventOriginData* create() { return make<InfoEventOriginData>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // The event that the row belongs to.
  int getEventIdx() const { return _eventIdx; }
  void setEventIdx(int idx) { _eventIdx = idx; }
  int getEventType() const { return _eventType; }
  void setEventType(int type) { _eventType = type; }
  // The event's own settings as JSON text.
  const std::string& getOtherData() const { return _otherData; }
  void setOtherData(std::string data) { _otherData = std::move(data); }

 private:
  int _idx = 0;
  int _eventIdx = 0;
  int _eventType = 0;
  std::string _otherData;
};
