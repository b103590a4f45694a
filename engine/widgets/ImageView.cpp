/*
 * Shows one picture by passing the work to a sprite that init makes, so init must come before the
 * other calls.
 */
#include "engine/widgets/ImageView.h"

#include "engine/nodes/Sprite.h"

ImageView::ImageView() = default;

ImageView::~ImageView() = default;

ImageView* ImageView::create(const std::string& path) {
  return make<ImageView>(path);
}

bool ImageView::init() {
  return init("");
}

bool ImageView::init(const std::string& path) {
  if (!Widget::init()) return false;
  _sprite = Sprite::create();
  setPicture(path);
  return true;
}

void ImageView::setPicture(const std::string& path) {
  _sprite->setPicture(path);
  // Replaces any size set earlier; to stretch a picture, set the size after it.
  setContentSize(_sprite->contentSize());
}

const std::string& ImageView::picture() const {
  return _sprite->picture();
}

bool ImageView::hasPicture() const {
  return _sprite->hasPicture();
}

void ImageView::draw(Canvas& canvas) {
  drawPart(canvas, _sprite, Rect({}, contentSize()));
}
