/*
 * Takes percentages of big numbers held as text by multiplying and then dropping two digits: 15
 * percent of 250 goes through 3750 to 37.
 */
#include "game/player/formulas/Percent.h"

#include <utility>

#include "game/core/TovUtils.h"

std::string percentOf(std::string number, std::string_view percent) {
  return TovUtils::dropDigits(TovUtils::bigMulNum(std::move(number), percent), 2);
}

std::string percentOf(std::string number, double percent) {
  return percentOf(std::move(number), TovUtils::doubleToString(percent));
}

void addPercent(std::string& number, double percent) {
  const std::string part = percentOf(number, percent);
  number = TovUtils::bigAddNum(std::move(number), part);
}

// A factor of 1.5 is applied as 150 percent.
void scale(std::string& number, double factor) {
  number = percentOf(std::move(number), factor * 100);
}
