/*
 * Draws from one shared generator, so after a seed the order of calls decides what each one gets.
 * Input is first brought into the range that the standard distributions demand.
 */
#include "server/base/Dice.h"

#include <algorithm>

int Dice::between(int low, int high) {
  return high <= low ? low : std::uniform_int_distribution(low, high)(_generator);
}

bool Dice::chance(double chance) {
  return std::bernoulli_distribution(std::clamp(chance, 0.0, 1.0))(_generator);
}

// Negative weights count as 0, and the sum need not be 1: of {1, 3}, index 1 comes in three draws
// out of four on average.
int Dice::pick(const std::vector<double>& weights) {
  std::vector<double> sound;
  for (const double weight : weights) sound.push_back(std::max(weight, 0.0));
  if (std::none_of(sound.begin(), sound.end(), [](double weight) { return weight > 0; })) return -1;
  return std::discrete_distribution(sound.begin(), sound.end())(_generator);
}

int Dice::take(std::vector<double>& weights) {
  const int index = pick(weights);
  if (index >= 0) weights[index] = 0;
  return index;
}

Json Dice::pickRow(const Json& rows, const char* weightColumn) {
  std::vector<double> weights;
  for (const Json row : rows) weights.push_back(row[weightColumn].toDouble());
  const int index = pick(weights);
  return index < 0 ? Json() : rows[static_cast<size_t>(index)];
}

int Dice::oneOf(const std::vector<int>& numbers) {
  return numbers.empty() ? 0 : numbers[between(0, static_cast<int>(numbers.size()) - 1)];
}
