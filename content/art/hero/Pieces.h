#pragma once

#include <string>
#include <vector>

#include "base/Shape.h"

// The hero's shapes have a pin, a "+" in an empty cell, by which they are fixed to a joint of his skeleton.
namespace hero {

struct Point {
  int x = 0;
  int y = 0;

  Point operator+(Point other) const { return {x + other.x, y + other.y}; }
  Point operator-(Point other) const { return {x - other.x, y - other.y}; }
};

// The width and height of the hero's pictures, and of the sheets on which he is put together.
constexpr int side = 58;
constexpr Point middle{side / 2, side / 2};

inline Shape emptySheet() {
  return {side, side};
}

std::vector<std::string> wordsOf(const std::string& text);
// Lays the shape of that name on the sheet, with its pin there.
void pin(Shape& sheet, const std::string& name, Point at);
// A sheet with the shapes "hero_WORD" of all the words, one over another.
Shape pinned(const std::string& words, Point at);
// An upright shape, turned about its pivot to point that many degrees above the right, and moved to the
// joint.
Shape pointed(const Shape& upright, Point pivot, float degrees, Point joint);
// Twice as large, with its steps smoothed.
Shape doubled(const Shape& shape);
// Lit and outlined.
Pixmap finished(const Shape& shape, const Palette& palette);
// Clears what the shape and its outline cover, for a part that lies over it but belongs behind it.
void hideBehind(Pixmap& picture, const Shape& front);
// What is painted, as large as it fits into the middle of a square.
Pixmap fitted(const Pixmap& picture, int square);

}  // namespace hero
