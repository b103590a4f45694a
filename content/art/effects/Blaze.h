#pragma once

#include <numbers>
#include <string>
#include <vector>

#include "base/Pixmap.h"

namespace effects {

inline constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

struct Point {
  float x = 0, y = 0;

  // That far away, at an angle that turns clockwise from the right.
  Point moved(float angle, float distance) const {
    return {x + std::cos(angle) * distance, y + std::sin(angle) * distance};
  }
};

// A picture of light. Each pixel has a heat from 0 to 1, which a ramp of four colours shows; where two forms
// meet, the hotter one wins.
class Blaze : public Plane<float> {
 public:
  using Plane::Plane;

  Point middle() const { return {(width() - 1) / 2.0f, (height() - 1) / 2.0f}; }

  // Asks the function for the heat of each x and y.
  template <class Heat>
  void fill(Heat heat) {
    for (int y = 0; y < height(); ++y) {
      for (int x = 0; x < width(); ++x) set(x, y, std::max<float>(at(x, y), heat(x, y)));
    }
  }

  // A line with a hot core, whose radius changes from one end to the other.
  void streak(Point from, Point to, float fromRadius, float toRadius);
  // A line through the points that is thickest in its middle.
  void stroke(const std::vector<Point>& points, float radius);
  // Pointed rays between two distances from a point; every other one is shorter.
  void rays(Point around, int count, float angle, float inner, float outer, float radius);
  // Flattened by a factor when it lies on the ground.
  void ring(Point around, float radius, float thickness, float flatness = 1);
  // One of signs.txt, by its middle and without "fx_".
  void sign(const std::string& name, Point place);

  // In the colours of a ramp of signs.txt, named without "fx_".
  Pixmap coloured(const std::string& ramp) const;
};

}  // namespace effects
