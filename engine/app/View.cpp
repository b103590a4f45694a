#include "engine/app/View.h"

namespace {
Size frame;
Size design;

// From the edges of the window to the design area, in pixels.
Vec2 bars() {
  const Size used = View::windowSize() * View::scale();
  return {(frame.width - used.width) / 2, (frame.height - used.height) / 2};
}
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

Size View::windowSize() {
  return design.width > 0 && design.height > 0 ? design : frame;
}

float View::scale() {
  const Size window = windowSize();
  if (frame.width <= 0 || frame.height <= 0 || window == frame) return 1;
  return std::min(frame.width / window.width, frame.height / window.height);
}

Vec2 View::toPoints(Vec2 pixels) {
  return (Vec2(pixels.x, frame.height - pixels.y) - bars()) * (1 / scale());
}

Vec2 View::toPixels(Vec2 points) {
  const Vec2 pixels = points * scale() + bars();
  return {pixels.x, frame.height - pixels.y};
}
