#include "game/shell/UtilsScene.h"

#include "engine/app/Engine.h"
#include "engine/app/Scenes.h"
#include "engine/draw/Textures.h"
#include "game/devil/DevilDom.h"
#include "game/pets/equipment/PetEquipScene.h"
#include "game/player/UserInfo.h"
#include "game/shell/GameApplication.h"
#include "game/shell/start/IntroScene.h"
#include "game/shell/start/RootScene.h"
#include "game/shell/start/SplashScene.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/idle/OfflineScene.h"
#include "game/ui/hud/TutorialManager.h"

namespace {

BaseScene* createLayer(UtilsScene::eType type) {
  switch (type) {
    case UtilsScene::ROOT:
      return RootScene::create();
    case UtilsScene::SPLASH:
      return SplashScene::create();
    case UtilsScene::INTRO:
      return IntroScene::create();
    case UtilsScene::STAGE:
      return HelloWorld::create();
    case UtilsScene::DEVIL:
      return DevilDom::create();
    case UtilsScene::PET_EQUIP:
      return PetEquipScene::create();
    case UtilsScene::OFFLINE:
      return OfflineScene::create();
    case UtilsScene::MAIN:
      break;
  }
  return nullptr;
}

}  // namespace

UtilsScene* UtilsScene::getInstance() {
  static UtilsScene instance;
  return &instance;
}

void UtilsScene::scenePush(eType type) {
  GameApplication::fitDesign();
  Scene* scene = Scene::create();
  Scenes::push(scene);
  fill(scene, type);
}

void UtilsScene::scenePop() {
  Scenes::pop();
}

void UtilsScene::scenePopRoot() {
  Scenes::popToRoot();
  // A message may have paused the old game; the splash has to run.
  Engine::resume();
}

void UtilsScene::sceneReplace(eType type) {
  // What a game does in the last moment before a restart must not replace the root.
  if (dynamic_cast<RootScene*>(getRunningLayer())) return;
  Textures::dropUnused();
  UserInfo* user = UserInfo::getInstance();
  // These callbacks belong to the old scene.
  user->callbackDrawFloor = nullptr;
  user->callbackDrawEquip = nullptr;
  if (type == MAIN) type = user->getCurrentPlace() == E_PLACE::DEVIL ? DEVIL : STAGE;

  constexpr float stageFade = 0.2f;
  GameApplication::fitDesign();
  Scene* scene = Scene::create();
  Scenes::replace(scene, type == STAGE ? stageFade : 0);
  fill(scene, type);
  if (type >= STAGE && type != OFFLINE) TutorialManager::getInstance()->drawTutorial(true);
}

// The scene counts as the running one already: what the screen opens while it is built belongs on it.
void UtilsScene::fill(Scene* scene, eType type) {
  scene->setTag(type);
  if (BaseScene* layer = createLayer(type)) scene->add(layer, 0, layerTag);
}

Scene* UtilsScene::getRunningScene() {
  return Scenes::next();
}

Layer* UtilsScene::getRunningLayer() {
  const Scene* scene = getRunningScene();
  return scene ? scene->find<Layer>(layerTag) : nullptr;
}
