#pragma once

#include <cstdint>

#include "engine/base/Ref.h"

// An event that the server runs, and when: seconds since the epoch.
class InfoActivatedEvent : public Ref {
 public:
  static InfoActivatedEvent* create() { return make<InfoActivatedEvent>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  int64_t getEventStart() const { return _start; }
  void setEventStart(int64_t start) { _start = start; }
  int64_t getEventEnd() const { return _end; }
  void setEventEnd(int64_t end) { _end = end; }

 private:
  int _idx = 0;
  int64_t _start = 0;
  int64_t _end = 0;
};
