#pragma once

#include "engine/base/Vector.h"
#include "game/core/tables/TableManager.h"

// A manager's list with a record for each row of a table.
namespace records {

inline constexpr bool ofAllVersions = true;

// A table that is missing or broken leaves the list as it is.
template <class Record, class Create>
void load(Vector<Record*>& list, E_TABLE table, Create create, bool withAllVersions = false) {
  const auto rows = TableManager::getInstance()->getRows(table, withAllVersions);
  if (!rows) return;
  list.clear();
  for (const Json& row : *rows) list.push(create(row));
}

// The first one whose getter gives the value; null when there is none.
template <class Record, class Getter, class Value>
Record* find(const Vector<Record*>& list, Getter getter, const Value& value) {
  for (Record* record : list) {
    if ((record->*getter)() == value) return record;
  }
  return nullptr;
}

}  // namespace records
