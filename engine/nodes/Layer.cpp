/*
 * Gives a node the window's size; init turns anchor positioning off last because setAnchor turns
 * it on.
 */
#include "engine/nodes/Layer.h"

#include "engine/app/View.h"

Layer* Layer::create() {
  return make<Layer>();
}

bool Layer::init() {
  setAnchor(0.5f, 0.5f);
  setAnchorPositions(false);
  setContentSize(View::windowSize());
  return Node::init();
}

void Layer::setAnchor(Vec2 anchor) {
  Node::setAnchor(anchor);
  setAnchorPositions(true);
}
