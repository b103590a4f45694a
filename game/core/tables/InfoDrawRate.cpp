/*
 * Fills a record from a table row whose "rate" is itself JSON text and so needs a parse of its
 * own.
 */
#include "game/core/tables/InfoDrawRate.h"

#include "game/core/Json.h"

InfoDrawRate* InfoDrawRate::ofRow(const Json& row, const char* levelColumn) {
  InfoDrawRate* made = create();
  made->_type = row["type"].toInt();
  made->_level = row[levelColumn].toInt();
  for (const Json chance : Json::parse(row["rate"].toText()))
    made->_rates.emplace_back(chance["value"].toInt(), chance["rate"].toInt());
  return made;
}
