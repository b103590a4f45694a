#pragma once

#include "engine/base/Geometry.h"

// The window in design points. The whole design area is always visible, in the middle and at one scale; what
// the window's shape leaves beside it stays black.
class View {
 public:
  // The window's own size in pixels; a new one keeps the design size until that is set anew.
  static Size frameSize();
  static void setFrameSize(Size pixels);

  static void setDesignSize(Size points);
  static Size designSize();

  // The window with what lies beside the design area; read anew, so it has a new window's shape at once.
  static Size visibleSize();
  static Vec2 visibleOrigin();
  // What is drawn, and the size of layers: the design size, or the frame's before one is set.
  static Size windowSize();

  // Pixels of the window for each point.
  static float scale();
  // Between the window's pixels (origin top left) and points.
  static Vec2 toPoints(Vec2 pixels);
  static Vec2 toPixels(Vec2 points);
};
