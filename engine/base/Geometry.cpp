/*
 * Works out the way back through a transform and the bounds of a transformed rectangle.
 */
#include "engine/base/Geometry.h"

Transform Transform::inverse() const {
  const float determinant = a * d - b * c;
  if (determinant == 0 || !std::isfinite(determinant)) return {0, 0, 0, 0, 0, 0};
  return {d / determinant,
          -b / determinant,
          -c / determinant,
          a / determinant,
          (c * ty - d * tx) / determinant,
          (b * tx - a * ty) / determinant};
}

Rect Transform::apply(Rect rect) const {
  const Vec2 corner = apply(rect.origin());
  const Vec2 side(a * rect.width, b * rect.width);
  const Vec2 up(c * rect.height, d * rect.height);
  // Each negative part of a side moves the lower left corner. A quarter turn (a 0, b 1, c -1, d 0)
  // takes (0, 0, 2, 1) to (-1, 0, 1, 2).
  return {corner.x + std::min(side.x, 0.0f) + std::min(up.x, 0.0f),
          corner.y + std::min(side.y, 0.0f) + std::min(up.y, 0.0f), std::abs(side.x) + std::abs(up.x),
          std::abs(side.y) + std::abs(up.y)};
}
