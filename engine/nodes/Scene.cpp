#include "engine/nodes/Scene.h"

#include "engine/app/View.h"

Scene* Scene::create() {
  return make<Scene>();
}

bool Scene::init() {
  setAnchor(0.5f, 0.5f);
  setAnchorPositions(false);
  setContentSize(View::windowSize());
  return Node::init();
}
