#pragma once

#include <algorithm>
#include <limits>

// An effect or a table's number without its fraction. What an int can't hold ends at the most that it can.
constexpr int wholeNumber(double value) {
  return static_cast<int>(
      std::clamp<double>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
