/*
 * A colourless layer holds a plain one, which listens for touches and also carries the sprites
 * they leave behind. Each touch makes its own sprite, so quick touches overlap without any count
 * being kept.
 */
#include "game/ui/UITouchEffect.h"

#include "engine/actions/Actions.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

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

  TouchListener* listener = TouchListener::create(false);
  listener->began = [this](Touch* touch) {
    sparkle(touch->location());
    return false;
  };
  _effects->addTouchListener(listener);
}

void UITouchEffect::sparkle(Vec2 worldPoint) {
  Sprite* sprite = Sprite::create("Assets/ui_common/ef_touch_01.png");
  // Four pictures, then the sprite takes itself off; nothing else would clear it away.
  sprite->run(action::sequence(ui::play("Assets/ui_common/ef_touch_%02d.png", 4), action::removeSelf()));
  // The touch comes in world coordinates, but a child's position counts in its parent's space.
  ui::put(_effects, sprite, _effects->toNode(worldPoint));
}
