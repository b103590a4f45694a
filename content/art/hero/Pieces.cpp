/*
 * Places named shapes on sheets by their pins and turns sheets into pictures. A pin is found in
 * the named shape, blanked in a copy, and brought onto the wanted joint. Turning, doubling and
 * fitting all go through the cells of the result and ask which source cell belongs there, so no
 * holes appear. They may ask for cells beyond the source's edges and count on at() to accept that.
 */
#include "hero/Pieces.h"

#include <iterator>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace hero {
namespace {

constexpr char pinMark = '+';

// Searches row by row, so the topmost mark wins, and the leftmost within its row. A shape without
// one is an error.
Point pinOf(const std::string& name) {
  const Shape& shape = Shape::named(name);
  for (int y = 0; y < shape.height(); ++y) {
    for (int x = 0; x < shape.width(); ++x) {
      if (shape.at(x, y) == pinMark) return {x, y};
    }
  }
  throw std::runtime_error(name + " has no pin");
}

}  // namespace

std::vector<std::string> wordsOf(const std::string& text) {
  std::istringstream words(text);
  // Splits at any whitespace. Text without words gives an empty list, and pinned then returns an
  // empty sheet.
  return {std::istream_iterator<std::string>(words), {}};
}

void pin(Shape& sheet, const std::string& name, Point at) {
  const Point mark = pinOf(name);
  // A copy, because the named shape must keep its mark for the next search. With the mark at {4,
  // 2} and the joint at {29, 29}, the shape's corner goes to {25, 27}.
  Shape shape = Shape::named(name);
  shape.set(mark.x, mark.y, 0);
  sheet.stamp(shape, at.x - mark.x, at.y - mark.y);
}

Shape pinned(const std::string& words, Point at) {
  Shape sheet = emptySheet();
  for (const std::string& word : wordsOf(words)) pin(sheet, "hero_" + word, at);
  return sheet;
}

Shape pointed(const Shape& upright, Point pivot, float degrees, Point joint) {
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  const float cos = std::cos(angle), sin = std::sin(angle);
  // The axis takes a little more than its share, or a slanted haft would be a thread.
  constexpr float thickening = 0.25f;
  Shape sheet = emptySheet();
  for (int y = 0; y < side; ++y) {
    for (int x = 0; x < side; ++x) {
      // The distance along the pointing direction, read upwards from the pivot. At 0 degrees, the
      // cell 5 to the right of the joint reads the cell 5 above the pivot.
      const float along = (x - joint.x) * cos - (y - joint.y) * sin;
      const float across = (x - joint.x) * sin + (y - joint.y) * cos;
      sheet.set(x, y,
                upright.at(pivot.x + std::lround(across - std::copysign(thickening, across)),
                           pivot.y - std::lround(along)));
    }
  }
  return sheet;
}

Shape doubled(const Shape& shape) {
  Shape large(2 * shape.width(), 2 * shape.height());
  for (int y = 0; y < large.height(); ++y) {
    for (int x = 0; x < large.width(); ++x) {
      const auto near = [&](int right, int down) { return shape.at(x / 2 + right, y / 2 + down); };
      // Each cell becomes four quarters, and a quarter looks at the two neighbours on its own
      // side. If left and upper neighbours are equal and differ from the right and lower ones, the
      // upper left quarter takes their material, which cuts the step.
      const int right = x % 2 ? 1 : -1, down = y % 2 ? 1 : -1;
      const char beside = near(right, 0);
      const bool isCorner = beside == near(0, down) && beside != near(-right, 0) && beside != near(0, -down);
      large.set(x, y, isCorner ? beside : near(0, 0));
    }
  }
  return large;
}

Pixmap finished(const Shape& shape, const Palette& palette) {
  Pixmap picture = shape.lit(palette);
  picture.outline();
  return picture;
}

void hideBehind(Pixmap& picture, const Shape& front) {
  for (int y = 0; y < front.height(); ++y) {
    for (int x = 0; x < front.width(); ++x) {
      if (!front.at(x, y)) continue;
      // The two bars form a plus, so the cell and its four direct neighbours are cleared but not
      // the diagonal ones.
      picture.box(x - 1, y, 3, 1, {});
      picture.box(x, y - 1, 1, 3, {});
    }
  }
}

Pixmap fitted(const Pixmap& picture, int square) {
  Point first{picture.width(), picture.height()}, last;
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) {
      if (picture.at(x, y).isClear()) continue;
      first = {std::min(first.x, x), std::min(first.y, y)};
      last = {std::max(last.x, x), std::max(last.y, y)};
    }
  }
  const Point size = last - first + Point{1, 1};
  // All icons have pixels of one size, unless their thing is too large for that.
  constexpr float usualScale = 2;
  // With a square of 40, a thing 10 wide is doubled, but one 25 wide gets 40 / 25 = 1.6.
  const float scale = std::min(usualScale, static_cast<float>(square) / std::max(size.x, size.y));
  const auto source = [&](int at, int length) {
    // Takes the pixel's centre, measured from the middle. With square 40, length 10 and scale 2,
    // pixel 10 gives 0.25, hence 0, and pixel 9 gives -0.25, hence -1. A plain cast would make
    // that 0 too and widen the thing's edge.
    return static_cast<int>(std::floor((at + 0.5f - square / 2.0f) / scale + length / 2.0f));
  };
  Pixmap icon(square, square);
  for (int y = 0; y < square; ++y) {
    for (int x = 0; x < square; ++x)
      icon.set(x, y, picture.at(first.x + source(x, size.x), first.y + source(y, size.y)));
  }
  return icon;
}

}  // namespace hero
