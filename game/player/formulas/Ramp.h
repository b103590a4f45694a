#pragma once

#include <algorithm>
#include <cmath>

// How the effect of most artifacts grows. Every level adds a step, every `Wider` levels the step grows by an
// amount, and that amount doubles every `Faster` levels.
template <int Wider, int Faster>
double ramp(double unit, int level) {
  static_assert(Faster % Wider == 0);
  double effect = 0;
  double step = unit;
  double growth = unit;
  // The levels with the same step are summed at once.
  for (int done = 0; done < level && std::isfinite(effect);) {
    const int levels = std::min(Wider, level - done);
    effect += step * levels;
    done += levels;
    if (done % Faster == 0) growth *= 2;
    step += growth;
  }
  return effect;
}

// A percentage that grows by 1 for each of the first 50 levels, by 2 for each of the next 50, and so on.
inline double ramp(int level) {
  return ramp<50, 5000>(1, level);
}
