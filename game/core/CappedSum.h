#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// The sum of two counts. One that an int can't hold ends at the largest or smallest that it can.
constexpr int cappedSum(int64_t a, int64_t b) {
  return static_cast<int>(
      std::clamp<int64_t>(a + b, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

// The whole part of a number, within the same limits.
constexpr int truncated(double number) {
  return static_cast<int>(
      std::clamp<double>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
