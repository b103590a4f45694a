#include "game/core/tables/InfoSetting.h"

#include <cstdlib>

#include "game/core/TovUtils.h"

int InfoSetting::getValueToInt() const {
  return TovUtils::toInt(_value);
}

float InfoSetting::getValueToFloat() const {
  return static_cast<float>(std::strtod(_value.c_str(), nullptr));
}
