#include "game/shell/GameApplication.h"

#include "engine/app/Engine.h"
#include "engine/app/Scenes.h"
#include "engine/app/View.h"
#include "engine/nodes/Scene.h"
#include "engine/nodes/Sprite.h"

namespace {

std::unique_ptr<GameApplication> application;

// The design area takes the shape of the screen, so that nothing is cut and no border appears.
void fitDesign() {
  constexpr float width = 750, height = 1334;
  const Size visible = View::visibleSize();
  if (visible.width <= 0 || visible.height <= 0) return;
  const float ratio = visible.width / visible.height;
  if (ratio < width / height) {
    View::setDesignSize({width, width / ratio});
  } else {
    View::setDesignSize({std::ceil(ratio * height), height});
  }
}

}  // namespace

void GameApplication::start() {
  Engine::log("main", "The game starts");
  application = nullptr;
  application = std::make_unique<GameApplication>();
}

void GameApplication::end() {
  application = nullptr;
}

bool GameApplication::onLaunch() {
  fitDesign();
  Scene* scene = Scene::create();
  Sprite* title = Sprite::create("Assets/ui_intro/title.png");
  title->setPosition(scene->width() / 2, scene->height() / 2);
  scene->add(title);
  Scenes::push(scene);
  return true;
}

void GameApplication::onSizeChanged(Size pixels) {
  if (pixels == View::frameSize()) return;
  View::setFrameSize(pixels);
  fitDesign();
}
