/*
 * Draws a scene from its curtain upwards, or as an ordinary layer when the curtain is not among
 * its children.
 */
#include "engine/nodes/Scene.h"

Scene* Scene::create() {
  return make<Scene>();
}

void Scene::drawTree(Canvas& canvas) {
  const Vector<Node*>& drawn = children();
  size_t i = drawn.size();
  while (i > 0 && drawn[i - 1] != _curtain) --i;
  if (i == 0) return Layer::drawTree(canvas);
  // The search stopped one past the curtain, so step back onto it.
  for (--i; i < drawn.size(); ++i) drawn[i]->drawTree(canvas);
}

bool Scene::letsTouchThrough(Vec2 worldPoint) const {
  return covers(worldPoint) || children().contains(_curtain);
}
