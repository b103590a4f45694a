#pragma once

#include <functional>

namespace places {

// A strip shows one bay, and the first column of the next, which that one covers.
constexpr int bay = 109;

// A set of pixels of any form, within a rectangle whose right and lower edges are left out.
struct Area {
  int left = 0, top = 0, right = 0, bottom = 0;
  // Without one, the whole rectangle belongs to it.
  std::function<bool(int x, int y)> form = nullptr;
  // A band all the way round a panorama has no left or right edge.
  bool goesRound = false;

  bool has(int x, int y) const {
    return (goesRound || (x >= left && x < right)) && y >= top && y < bottom && (!form || form(x, y));
  }
  Area moved(int byX, int byY) const;
  // With an edge that wanders by up to that many pixels, as of a cave or a breach.
  Area ragged(int depth) const;
};

Area operator&(const Area& one, const Area& other);
Area operator-(const Area& one, const Area& other);

Area box(int left, int top, int width, int height);
// A box that reaches as far to either side of its middle.
Area upright(int middle, int top, int half, int bottom);
Area oval(int x, int y, float radiusX, float radiusY);
// A triangle on a level base. Its tip may lie above or below.
Area wedge(int x, int base, float half, int tipX, int tipY);

// The outline of a door or a window.
struct Arch {
  enum Style { ROUND, POINTED, STEPPED };
  int middle = 0, top = 0, half = 0, bottom = 0;
  Style style = ROUND;

  // Where the bow rests on the upright sides.
  int spring() const { return top + (style == POINTED ? half * 3 / 2 : half); }
  Arch widened(int by) const { return {middle, top - by, half + by, bottom, style}; }
  Area area() const;
};

}  // namespace places
