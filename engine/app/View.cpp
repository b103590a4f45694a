/*
 * Converts between window pixels, counted from the top, and points, counted from the bottom, by
 * the frame and design sizes set here.
 */
#include "engine/app/View.h"

namespace {
Size frame;
Size design;
}  // namespace

Size View::frameSize() {
  return frame;
}

void View::setFrameSize(Size pixels) {
  frame = pixels;
}

void View::setDesignSize(Size points) {
  design = points;
}

Size View::designSize() {
  return design;
}

Size View::visibleSize() {
  return frame * (1 / scale());
}

Vec2 View::visibleOrigin() {
  const Size window = windowSize();
  const Size visible = visibleSize();
  // A design of 480x320 in a frame of 1136x640 has scale 2 and shows 568x320 points, so the origin
  // is (-44, 0).
  return {(window.width - visible.width) / 2, (window.height - visible.height) / 2};
}

Size View::windowSize() {
  return design.width > 0 && design.height > 0 ? design : frame;
}

float View::scale() {
  const Size window = windowSize();
  // The scale is never 0, since visibleSize and toPoints divide by it.
  if (frame.width <= 0 || frame.height <= 0 || window == frame) return 1;
  return std::min(frame.width / window.width, frame.height / window.height);
}

Vec2 View::toPoints(Vec2 pixels) {
  return visibleOrigin() + Vec2(pixels.x, frame.height - pixels.y) * (1 / scale());
}

Vec2 View::toPixels(Vec2 points) {
  const Vec2 pixels = (points - visibleOrigin()) * scale();
  return {pixels.x, frame.height - pixels.y};
}
