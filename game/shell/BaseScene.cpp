/*
 * Centres a picture and scales it by the larger of both ratios, so neither side falls short;
 * without a picture the scale stays untouched, as there is no size to divide by.
 */
#include "game/shell/BaseScene.h"

#include "engine/nodes/Sprite.h"

Sprite* BaseScene::addCover(const std::string& picture) {
  auto* sprite = Sprite::create(picture);
  sprite->setPosition(width() / 2, height() / 2);
  if (sprite->hasPicture())
    sprite->setScale(std::max(width() / sprite->width(), height() / sprite->height()));
  add(sprite);
  return sprite;
}
