#include "engine/nodes/Scene.h"

Scene* Scene::create() {
  return make<Scene>();
}
