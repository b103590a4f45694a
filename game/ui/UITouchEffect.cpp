#include "game/ui/UITouchEffect.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/Sprite.h"

UITouchEffect* UITouchEffect::create() {
  return make<UITouchEffect>();
}

bool UITouchEffect::init() {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0))) return false;
  initUi();
  return true;
}

void UITouchEffect::initUi() {
  _effects = Layer::create();
  _effects->setAnchor(0, 0);
  add(_effects);

  TouchListener* listener = TouchListener::create();
  listener->began = [this](Touch* touch) {
    sparkle(touch->location());
    return false;
  };
  _effects->addTouchListener(listener);
}

void UITouchEffect::sparkle(Vec2 worldPoint) {
  static const std::vector<std::string> pictures = {
      "Assets/ui_common/ef_touch_01.png", "Assets/ui_common/ef_touch_02.png",
      "Assets/ui_common/ef_touch_03.png", "Assets/ui_common/ef_touch_04.png"};
  Sprite* sprite = Sprite::create(pictures.front());
  sprite->setPosition(_effects->toNode(worldPoint));
  _effects->add(sprite);
  sprite->run(action::sequence(action::animate(Animation::create(pictures, 0.1f)), action::removeSelf()));
}
