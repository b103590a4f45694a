#include "game/shell/UtilsScene.h"

#include "engine/app/Scenes.h"
#include "engine/nodes/Layer.h"

UtilsScene* UtilsScene::getInstance() {
  static UtilsScene instance;
  return &instance;
}

Scene* UtilsScene::getRunningScene() {
  return Scenes::running();
}

Layer* UtilsScene::getRunningLayer() {
  const Scene* scene = getRunningScene();
  return scene ? scene->find<Layer>(layerTag) : nullptr;
}
