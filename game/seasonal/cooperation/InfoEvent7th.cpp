/*
 * Reads what a shared mission's level has beyond a personal one, and makes its texts from the keys
 * in the row.
 */
#include "game/seasonal/cooperation/InfoEvent7th.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"

bool InfoEvent7th::init(const Json& row, int pointCountMin) {
  _type = row["type"].toInt();
  _personalLimit = row["pnt_limit"].toInt();
  _conditionPersonLevel = row["req_per_mission"].toInt();
  _nameKey = row["name_key"].toText();
  _descKey = row["disc_key"].toText();
  // The base reads the level, the range and the reward from the same row.
  return InfoEvent7thPerson::init(row, pointCountMin);
}

std::string InfoEvent7th::getName() const {
  // The level is passed to the text, so levels can share one name key.
  return TextManager::getInstance()->textFormat(_nameKey, getLevel());
}

std::string InfoEvent7th::getDesc() const {
  return TextManager::getInstance()->text(_descKey);
}
