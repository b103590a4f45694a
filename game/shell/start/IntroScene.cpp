#include "game/shell/start/IntroScene.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TextManager.h"
#include "game/player/formulas/GameData.h"

void IntroScene::onEnterTransitionDidFinish() {
  BaseScene::onEnterTransitionDidFinish();
  initUi();
}

void IntroScene::initUi() {
  const GameData* data = GameData::getInstance();
  if (data->isEventChristmas()) {
    addCover("Assets/ui_intro/title_2020max.png");
  } else if (data->isNewYear()) {
    addCover("Assets/ui_intro/title_new2022.png");
  } else {
    addCover("Assets/ui_intro/title.png");
  }

  auto* logo =
      Sprite::create(TextManager::getInstance()->getLangFileName("Assets/ui_intro/title_logo_normal_%s.png"));
  logo->setAnchor(0.5f, 0);
  logo->setPosition(width() / 2, 48);
  add(logo);
}
