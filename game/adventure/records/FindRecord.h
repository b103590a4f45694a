#pragma once

#include <functional>

#include "engine/base/Vector.h"

// The first record whose getter answers the value; null when there is none.
template <class Record, class Getter, class Value>
Record* findRecord(const Vector<Record*>& records, Getter getter, const Value& value) {
  for (Record* record : records) {
    if (std::invoke(getter, record) == value) return record;
  }
  return nullptr;
}
