#pragma once

#include <cstdint>

// The device's clock. Tests set it; then it moves only with the frame step.
class Clock {
 public:
  // The time in seconds since the epoch.
  static int64_t seconds();
  static int64_t milliseconds();

  static void set(int64_t milliseconds);
  // Back to the machine's own clock.
  static void reset();
  // Moves a set clock on; does nothing to the machine's.
  static void advance(float seconds);
};
