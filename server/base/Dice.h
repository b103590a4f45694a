#pragma once

#include <cstdint>
#include <random>
#include <vector>

// The server's luck. It is apart from the game's, so that neither disturbs the other's draws.
class Dice {
 public:
  // Makes the draws that follow the same each time, for tests.
  void seed(uint32_t seed) { _generator.seed(seed); }

  // A whole number from low to high, both included; low when high is smaller.
  int between(int low, int high);
  // True with the chance, which goes from 0 to 1.
  bool chance(double chance);
  // An index, each as likely as its weight says; -1 when no weight is above 0.
  int pick(const std::vector<double>& weights);

 private:
  std::mt19937 _generator{std::random_device{}()};
};
