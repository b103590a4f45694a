#pragma once

#include <algorithm>

// How far a count has come in a level that goes from one bound to the next.
struct LevelProgress {
  LevelProgress(int count, int lower, int upper) : done(std::max(count - lower, 0)), span(upper - lower) {}

  // Whole, and at most 100. A level without a span is full from its first count on.
  int percent() const {
    if (span <= 0) return done > 0 ? 100 : 0;
    return static_cast<int>(std::min(100LL * done / span, 100LL));
  }

  // It goes on counting beyond the span.
  int done;
  int span;
};
