#pragma once

#include <cstdint>

// One shared 32-bit Mersenne Twister. A background job has its own, so that its draws never disturb
// those of the game.
class Random {
 public:
  // A whole number from low to high, both included; low when high is smaller.
  static int between(int low, int high);
  // A real number in [0, 1).
  static double real();
  static uint32_t draw();

  static void seed(uint32_t seed);
};
