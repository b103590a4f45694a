/*
 * Makes and combines sets of pixels, each a rectangle with a test for the pixels in it. Nothing is
 * drawn here: an Area's form holds copies of all it needs, so it can outlive the areas or the arch
 * it was made from. Combining wraps one test in another, and the rectangle is checked before the
 * test is asked.
 */
#include "places/kit/Area.h"

#include <algorithm>
#include <cmath>

#include "places/kit/Texture.h"

namespace places {

Area Area::moved(int byX, int byY) const {
  return {left + byX,
          top + byY,
          right + byX,
          bottom + byY,
          [*this, byX, byY](int x, int y) { return has(x - byX, y - byY); },
          goesRound};
}

Area Area::ragged(int depth) const {
  const int sideways = goesRound ? 0 : depth;
  return {left - sideways,
          top - depth,
          right + sideways,
          bottom + depth,
          [*this, depth](int x, int y) {
            const auto drift = [&](int seed) {
              return static_cast<int>((noise({x, y, bay}, 6, 6, seed) * 2 - 1) * depth);
            };
            return has(x + drift(1), y + drift(2));
          },
          goesRound};
}

// The result keeps the rectangle of the left side and isn't goesRound, so the order matters to
// code that counts from its edges, as bars() does.
Area operator&(const Area& one, const Area& other) {
  return {one.left, one.top, one.right, one.bottom,
          [one, other](int x, int y) { return other.has(x, y) && one.has(x, y); }};
}

Area operator-(const Area& one, const Area& other) {
  return {one.left, one.top, one.right, one.bottom,
          [one, other](int x, int y) { return !other.has(x, y) && one.has(x, y); }};
}

Area box(int left, int top, int width, int height) {
  return {left, top, left + width, top + height};
}

Area upright(int middle, int top, int half, int bottom) {
  return {middle - half, top, middle + half + 1, bottom};
}

Area oval(int x, int y, float radiusX, float radiusY) {
  const int reachX = static_cast<int>(radiusX), reachY = static_cast<int>(radiusY);
  return {x - reachX, y - reachY, x + reachX + 1, y + reachY + 1, [=](int atX, int atY) {
            const float across = (atX - x) / (radiusX + 0.4f), down = (atY - y) / (radiusY + 0.4f);
            return across * across + down * down <= 1;
          }};
}

Area wedge(int x, int base, float half, int tipX, int tipY) {
  const int reach = static_cast<int>(half) + 1;
  return {std::min(x - reach, tipX), std::min(base, tipY), std::max(x + reach, tipX) + 1,
          std::max(base, tipY) + 1, [=](int atX, int atY) {
            // Runs from 0 at the base to 1 at the tip, so tipY must differ from base.
            const float share = static_cast<float>(atY - base) / (tipY - base);
            return std::abs(atX - x - (tipX - x) * share) <= half * (1 - share) + 0.4f;
          }};
}

Area Arch::area() const {
  Area all = upright(middle, top, half, bottom);
  all.form = [*this](int x, int y) {
    const float out = std::abs(x - middle), up = spring() - y;
    if (up <= 0) return true;
    if (style == STEPPED) return out <= half - (static_cast<int>(up) + 5) / 6 * 3;
    // A pointed side is an arc of radius 1.625 * half, centred beyond the middle. Above the middle
    // it rises to the root of 2.64 - 0.39 = 2.25, so 1.5 * half, just the height that spring()
    // allows for.
    const float shift = style == POINTED ? half * 0.625f : 0;
    return std::hypot(out + shift, up) <= half + shift + 0.4f;
  };
  return all;
}

}  // namespace places
