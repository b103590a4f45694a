#pragma once

#include <string>
#include <vector>

#include "base/Pixmap.h"

namespace offers {

// A stroke of a tableau, sorted into its verb, its other words and its numbers.
struct Stroke {
  explicit Stroke(const std::vector<std::string>& all);

  // The colour that this word names.
  Ink colour(size_t word) const;

  std::string verb;
  std::vector<std::string> words;
  std::vector<int> numbers;
  bool isMirrored = false;
  // What floats casts no shadow.
  bool floats = false;
};

// Who or what the stroke stands in the picture, without any room around it. Its first two numbers are left
// for the place. Throws for an unknown verb.
Pixmap figureOf(const Stroke& stroke);

}  // namespace offers
