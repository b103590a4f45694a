/*
 * Loops the animation of one of four buffs and ends it after the given time, telling the listener
 * at both moments. An animation is built when its buff first begins and is kept for later.
 */
#include "game/stage/actors/effects/BuffAura.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "game/stage/actors/PixelAnimation.h"

const BuffAura::Pictures BuffAura::ofPrincess = {
    "Assets/character_pet/normal/effect/effect_princess_attack_%d.png",
    "Assets/character_pet/normal/effect/effect_princess_move_%d.png",
    "Assets/character_pet/normal/effect/effect_princess_cri_%d.png",
    "Assets/character_pet/normal/effect/effect_princess_all_%d.png"};
const BuffAura::Pictures BuffAura::ofGatekeeper = {
    "Assets/character_pet/devil/effect/pet_03_effect_4_%d.png",
    "Assets/character_pet/devil/effect/pet_03_effect_1_%d.png",
    "Assets/character_pet/devil/effect/pet_03_effect_2_%d.png",
    "Assets/character_pet/devil/effect/pet_03_effect_3_%d.png"};

BuffAura::BuffAura() = default;
BuffAura::~BuffAura() = default;

bool BuffAura::init(const Pictures& pictures, Listener listener) {
  if (!Sprite::init()) return false;
  _pictures = pictures;
  _listener = std::move(listener);
  setAnchor(0, 0);
  setVisible(false);
  return true;
}

void BuffAura::begin(int buff, float seconds) {
  // The buff must be 1 to 4, which isBuff tells; nothing is checked here.
  RefPtr<Animation>& animation = _animations[buff - 1];
  if (!animation) animation = pixelAnimation(_pictures[buff - 1]);
  // Also drops the timer of an earlier buff, which would otherwise end the new one too soon.
  stopActions();
  run(action::sequence(action::wait(0.1f), action::show(), action::forever(action::animate(animation))));
  // The timer is an action of its own because the endless loop above never gets to a next step.
  run(action::sequence(action::wait(seconds), action::call([this] { end(); })));
  _isActive = true;
  _listener(buff);
}

void BuffAura::end() {
  // A second call does nothing, so the listener hears 0 once for a buff that ends.
  if (!_isActive) return;
  stopActions();
  setVisible(false);
  _isActive = false;
  // Comes last, so a listener that asks isActive already gets false.
  _listener(0);
}
