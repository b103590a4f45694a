/*
 * Fills a setting from a table row and keeps its value as text until a number is asked for.
 */
#include "game/core/tables/InfoSetting.h"

#include <cstdlib>

#include "game/core/Json.h"
#include "game/core/TovUtils.h"

InfoSetting* InfoSetting::ofRow(const Json& row) {
  InfoSetting* setting = create();
  setting->setKey(row["key"].toText());
  setting->setType(row["type"].toText());
  setting->setValue(row["value"].toText());
  return setting;
}

int InfoSetting::getValueToInt() const {
  return TovUtils::toInt(_value);
}

float InfoSetting::getValueToFloat() const {
  // strtod stops where the number ends: "12x" gives 12, "x" gives 0.
  return static_cast<float>(std::strtod(_value.c_str(), nullptr));
}
