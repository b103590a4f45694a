#include "engine/nodes/ClipBox.h"

#include "engine/draw/Canvas.h"

ClipBox* ClipBox::create(Size size) {
  ClipBox* box = make<ClipBox>();
  box->setContentSize(size);
  return box;
}

bool ClipBox::init() {
  return Node::init();
}

void ClipBox::drawTree(Canvas& canvas) {
  if (!isVisible()) return;
  canvas.pushClip(worldTransform().apply(Rect({}, contentSize())));
  Node::drawTree(canvas);
  canvas.popClip();
}

bool ClipBox::letsTouchThrough(Vec2 worldPoint) const {
  return Rect({}, contentSize()).contains(toNode(worldPoint));
}
