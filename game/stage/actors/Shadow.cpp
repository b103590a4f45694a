/*
 * Shows a mirrored swing that repeats until it is hidden. Showing and swinging are separate calls:
 * setShow only makes the sprite visible, and actionAttack only starts the loop.
 */
#include "game/stage/actors/Shadow.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/PixelAnimation.h"

namespace Model {

Shadow::Shadow() = default;
Shadow::~Shadow() = default;

bool Shadow::init(E_PLACE place) {
  if (!initFigure(place, {0.5f, 0})) return false;
  const auto attackSeconds = static_cast<float>(UserInfo::getInstance()->getAttackSpeed(place));
  // The animation has four frames by default, so a quarter each makes one swing last
  // attackSeconds.
  _attack = pixelAnimation("Assets/battle/attack_%d.png", attackSeconds / 4);
  _sprite = Sprite::create();
  _sprite->setAnchor(0, 0);
  _sprite->setScale(pixelScale());
  _sprite->setFlippedX(true);
  _sprite->setVisible(false);
  _layer->add(_sprite);
  return true;
}

void Shadow::setShow() {
  _sprite->setVisible(true);
}

void Shadow::setHide() {
  if (!isShow()) return;
  _sprite->setVisible(false);
  _sprite->stopActions();
}

bool Shadow::isShow() const {
  return _sprite->isVisible();
}

void Shadow::actionAttack() {
  // Ends the loop of an earlier call, which would otherwise run beside the new one.
  _sprite->stopActions();
  _sprite->run(action::forever(action::animate(_attack)));
}

}  // namespace Model
