/*
 * Draws the left part of a sprite's picture, as wide as the percentage says. The sprite is never
 * drawn itself: it only supplies texture, part, tint and blending, so its own place and scale have
 * no effect.
 */
#include "engine/nodes/ProgressBar.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"
#include "engine/nodes/Sprite.h"

ProgressBar::ProgressBar() = default;
ProgressBar::~ProgressBar() = default;

ProgressBar* ProgressBar::create(Sprite* picture) {
  return make<ProgressBar>(picture);
}

ProgressBar* ProgressBar::create(const std::string& path) {
  return create(Sprite::create(path));
}

bool ProgressBar::init() {
  return init(nullptr);
}

bool ProgressBar::init(Sprite* picture) {
  if (!Node::init()) return false;
  setAnchor(0.5f, 0.5f);
  setPicture(picture);
  return true;
}

void ProgressBar::setPercent(float percent) {
  // NaN is caught first, since std::clamp would let it through.
  _percent = std::isnan(percent) ? 0 : std::clamp(percent, 0.0f, 100.0f);
}

void ProgressBar::setPicture(Sprite* picture) {
  _picture = picture;
  // The size is taken once; changing the sprite's picture later doesn't update it.
  setContentSize(picture ? picture->contentSize() : Size());
}

void ProgressBar::draw(Canvas& canvas) {
  if (!_picture || !_picture->texture() || _percent == 0) return;
  const float shown = _percent / 100;
  Rect part = _picture->part();
  // Texture part and quad shrink alike, so the picture is cut and not squeezed: 25 percent of 200
  // points shows 50.
  part.width *= shown;
  canvas.quad(_picture->texture(), {0, 0, width() * shown, height()}, _picture->texture()->fractions(part),
              canvas.color() * Rgba(_picture->color(), _picture->opacity()), _picture->isAdditive());
}
