#pragma once

#include <vector>

#include "base/Plane.h"

namespace monsters {

// A place in a picture, with the thickness of a limb there.
struct Knot {
  float x = 0, y = 0, radius = 0;
};

// The surface of one pixel: how far it tilts to the right and down, and how much it counts where forms melt.
struct Slope {
  float right = 0, down = 0, weight = 0;
};

// One part of a body, such as a head with its snout: round forms that melt into each other.
class Relief : public Plane<Slope> {
 public:
  using Plane::Plane;

  void addBall(Knot middle, float radiusX, float radiusY);
  // A tube through the knots.
  void addLimb(const std::vector<Knot>& knots);
  // An area within the corners, curved like a cushion or cut like a gem.
  void addSlab(const std::vector<Knot>& corners, bool hasFacets);

  bool covers(int x, int y) const { return at(x, y).weight > 0; }
  // From -1 for a surface that is turned away from the light to 1 for one that faces it.
  float lightAt(int x, int y) const;
  // Calls back with x and y of each pixel that it covers.
  template <class Visit>
  void forEach(Visit visit) const {
    for (int y = _top; y <= _bottom; ++y) {
      for (int x = _left; x <= _right; ++x) {
        if (covers(x, y)) visit(x, y);
      }
    }
  }

 private:
  void melt(int x, int y, Slope slope);

  // The bounds of what it covers.
  int _left = width(), _top = height(), _right = -1, _bottom = -1;
};

// Many knots along a smooth curve through the given ones.
std::vector<Knot> curveThrough(const std::vector<Knot>& knots, bool isClosed);

}  // namespace monsters
