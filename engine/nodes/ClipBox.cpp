/*
 * Clips the drawing of a subtree and keeps touches outside the box from all of it.
 */
#include "engine/nodes/ClipBox.h"

ClipBox* ClipBox::create(Size size) {
  ClipBox* box = make<ClipBox>();
  box->setContentSize(size);
  return box;
}

void ClipBox::drawTree(Canvas& canvas) {
  drawClipped(canvas);
}

bool ClipBox::letsTouchThrough(Vec2 worldPoint) const {
  return covers(worldPoint);
}
