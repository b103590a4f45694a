#include "game/shell/start/SplashScene.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SingletonRegistry.h"
#include "game/shell/UtilsScene.h"

void SplashScene::onEnterTransitionDidFinish() {
  BaseScene::onEnterTransitionDidFinish();
  // After a restart, what the old game was downloading or waiting for ends here with its managers.
  SingletonRegistry::destroyAll();
  add(ColorLayer::create(Rgb::white));
  uiDraw();
}

void SplashScene::uiDraw() {
  if (_logos.empty()) return UtilsScene::sceneReplace(UtilsScene::INTRO);
  Sprite* logo = addCover(_logos.front());
  _logos.pop_front();
  logo->setOpacity(0);
  logo->run(action::sequence(action::fadeIn(1.5f), action::wait(0.5f), action::fadeOut(0.5f),
                             action::call([this] { uiDraw(); }), action::removeSelf()));
}
