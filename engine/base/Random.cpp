#include "engine/base/Random.h"

#include <random>

namespace {
// One a thread: the engine thread's is the game's, every job has another.
std::mt19937& generator() {
  static thread_local std::mt19937 twister{std::random_device{}()};
  return twister;
}
}  // namespace

int Random::between(int low, int high) {
  if (high <= low) return low;
  return std::uniform_int_distribution(low, high)(generator());
}

double Random::real() {
  return draw() / 4294967296.0;
}

uint32_t Random::draw() {
  return static_cast<uint32_t>(generator()());
}

void Random::seed(uint32_t seed) {
  generator().seed(seed);
}
