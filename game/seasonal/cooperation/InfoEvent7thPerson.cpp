/*
 * Fills one level from its table row; only the lower bound comes from the caller.
 */
#include "game/seasonal/cooperation/InfoEvent7thPerson.h"

#include "game/core/Json.h"

bool InfoEvent7thPerson::init(const Json& row, int pointCountMin) {
  _level = row["level"].toInt();
  _pointCountMin = pointCountMin;
  _pointCountMax = row["pnt_cnt"].toCount();
  _reward = row["reward"].toText();
  return true;
}
