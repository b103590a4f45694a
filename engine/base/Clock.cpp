/*
 * Gives the machine's time until set stores a fixed one, which then moves only through advance.
 * One atomic number holds both the mode and the time.
 */
#include "engine/base/Clock.h"

#include <atomic>
#include <chrono>
#include <cmath>

namespace {
constexpr int64_t running = -1;

// Microseconds, so that many short frames add up to the right time.
std::atomic<int64_t> fixed{running};
}  // namespace

int64_t Clock::milliseconds() {
  const int64_t set = fixed;
  if (set != running) return set / 1000;
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

int64_t Clock::seconds() {
  return milliseconds() / 1000;
}

void Clock::set(int64_t milliseconds) {
  fixed = milliseconds * 1000;
}

void Clock::reset() {
  fixed = running;
}

void Clock::advance(float seconds) {
  // A step of 1/60 s adds 16667 microseconds; in whole milliseconds, sixty of them would make
  // 1020.
  if (fixed != running) fixed += std::llround(seconds * 1e6);
}
