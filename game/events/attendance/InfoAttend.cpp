/*
 * Turns table rows into the gift days of a calendar; the reward stays text until it is asked for.
 */
#include "game/events/attendance/InfoAttend.h"

#include "game/core/Json.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/TableManager.h"

Vector<InfoAttend*> InfoAttend::readAll(E_TABLE table, const std::string& typeColumn) {
  Vector<InfoAttend*> days;
  // Without rows from the table the result is an empty list.
  for (const Json& row : TableManager::getInstance()->getRows(table).value_or(std::vector<Json>())) {
    auto* day = make<InfoAttend>();
    day->setType(row[typeColumn].toInt());
    day->setDay(row["day"].toInt());
    day->setReward(row["reward"].toText());
    days.push(day);
  }
  return days;
}

InfoItems* InfoAttend::getReward() const {
  return ItemsManager::getInstance()->getConvert(_reward);
}
