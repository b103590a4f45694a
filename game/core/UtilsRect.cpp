/*
 * Turns fractions of the window's size into points, with y growing upwards.
 */
#include "game/core/UtilsRect.h"

#include "engine/app/View.h"

Rect UtilsRect::getVisibleRect() {
  return {{0, 0}, View::windowSize()};
}

Vec2 UtilsRect::at(float x, float y) {
  const Rect rect = getVisibleRect();
  return {rect.x + x * rect.width, rect.y + y * rect.height};
}
