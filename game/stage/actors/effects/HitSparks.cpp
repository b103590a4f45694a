/*
 * Keeps three kinds of spark ready, each made of two effects that play together. They are built
 * once, and a strike picks a kind at random and places both of its effects on the same random
 * point.
 */
#include "game/stage/actors/effects/HitSparks.h"

#include "engine/base/Random.h"
#include "game/core/SafeFormat.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/actors/effects/EffectSprite.h"

namespace {

constexpr std::array<Rgb, 5> flashColors{
    {{255, 120, 0}, {255, 214, 48}, {253, 48, 255}, {0, 255, 36}, {0, 204, 255}}};

template <class List>
const auto& anyOf(const List& list) {
  // Both ends of the draw count, hence the minus 1. The list must not be empty.
  return list[Random::between(0, static_cast<int>(list.size()) - 1)];
}

}  // namespace

bool HitSparks::init() {
  if (!Node::init()) return false;
  int number = 1;
  for (Kind& kind : _kinds) {
    // The numbers go into the file names, which count kinds and layers from 1. Layer 1 is the
    // spark and layer 2 the flash.
    kind = {addEffect(number, 1), addEffect(number, 2)};
    ++number;
  }
  return true;
}

EffectSprite* HitSparks::addEffect(int kind, int layer) {
  const std::string pictures =
      SafeFormat::fill("Assets/character_hero/normal/effect_hit/ef_hit_%d_%d_%d.png", kind, layer);
  // Four frames by default at 0.05 seconds make 0.2 seconds in all.
  EffectSprite* effect = EffectSprite::create(pixelAnimation(pictures, 0.05f));
  effect->setScale(kind == 2 ? 1 : 0.7f);
  add(effect);
  return effect;
}

void HitSparks::strike(const Rect& area) {
  const Kind& kind = anyOf(_kinds);
  // The strike is dropped, with no other kind tried, so a running spark doesn't jump to a new
  // place.
  if (kind.spark->isPlaying()) return;
  // Only the flash is tinted; the spark keeps the colours of its pictures.
  kind.flash->setColor(anyOf(flashColors));
  const float x = area.x + static_cast<float>(Random::real()) * area.width;
  const float y = area.y + static_cast<float>(Random::real()) * area.height;
  for (EffectSprite* effect : {kind.spark, kind.flash}) {
    effect->setPosition(x, y);
    effect->play();
  }
}
