/*
 * Plays one animation and hides itself at the end. Visibility doubles as the sign that it is
 * playing, so showing or hiding the sprite from outside changes what isPlaying answers.
 */
#include "game/stage/actors/effects/EffectSprite.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"

EffectSprite::EffectSprite() = default;
EffectSprite::~EffectSprite() = default;

bool EffectSprite::init(Animation* animation) {
  if (!Sprite::init()) return false;
  _animation = animation;
  _action = action::sequence(action::animate(animation), action::hide());
  setVisible(false);
  return true;
}

void EffectSprite::play() {
  // Without frames there is no first one to wear, so the sprite is left as it was.
  if (_animation->frames().empty()) return;
  setTexture(_animation->frames().front());
  setVisible(true);
  run(_action);
}

void EffectSprite::stop() {
  stopActions();
  setVisible(false);
}
