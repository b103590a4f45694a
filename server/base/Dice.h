#pragma once

#include <cstdint>
#include <random>
#include <vector>

#include "game/core/Json.h"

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
  // The same, and the weight is 0 afterwards, so that the index comes only once.
  int take(std::vector<double>& weights);
  // One of a list of rows, each as likely as that column says; missing when none has a weight.
  Json pickRow(const Json& rows, const char* weightColumn);
  // Each number is as likely as the others; 0 when there is none.
  int oneOf(const std::vector<int>& numbers);

 private:
  std::mt19937 _generator{std::random_device{}()};
};
