#include "server/base/Dice.h"

#include <algorithm>

int Dice::between(int low, int high) {
  return high <= low ? low : std::uniform_int_distribution(low, high)(_generator);
}

bool Dice::chance(double chance) {
  return std::bernoulli_distribution(std::clamp(chance, 0.0, 1.0))(_generator);
}

int Dice::pick(const std::vector<double>& weights) {
  std::vector<double> sound;
  for (const double weight : weights) sound.push_back(std::max(weight, 0.0));
  if (std::none_of(sound.begin(), sound.end(), [](double weight) { return weight > 0; })) return -1;
  return std::discrete_distribution(sound.begin(), sound.end())(_generator);
}
