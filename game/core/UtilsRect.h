#pragma once

#include "engine/base/Geometry.h"

// The part of the design space that the window shows, and points on its edge.
class UtilsRect {
 public:
  static Rect getVisibleRect();
  static Size getVisibleSize() { return getVisibleRect().size(); }

  static Vec2 center() { return at(0.5f, 0.5f); }
  static Vec2 left() { return at(0, 0.5f); }
  static Vec2 right() { return at(1, 0.5f); }
  static Vec2 top() { return at(0.5f, 1); }
  static Vec2 bottom() { return at(0.5f, 0); }
  static Vec2 leftTop() { return at(0, 1); }
  static Vec2 rightTop() { return at(1, 1); }
  static Vec2 leftBottom() { return at(0, 0); }
  static Vec2 rightBottom() { return at(1, 0); }

 private:
  static Vec2 at(float x, float y);
};
