/*
 * Shows a texture or a part of it. Each way of setting a picture ends in setTexture, which resets
 * the part to the whole texture, and setPart in turn sets the content size.
 */
#include "engine/nodes/Sprite.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Textures.h"

Sprite::Sprite() = default;
Sprite::~Sprite() = default;

Sprite* Sprite::create(const std::string& path) {
  return make<Sprite>(path);
}

Sprite* Sprite::create(Texture* texture) {
  Sprite* sprite = make<Sprite>();
  sprite->setTexture(texture);
  return sprite;
}

bool Sprite::init() {
  if (!Node::init()) return false;
  setAnchor(0.5f, 0.5f);
  return true;
}

bool Sprite::init(const std::string& path) {
  if (!init()) return false;
  setPicture(path);
  return true;
}

void Sprite::setPicture(const std::string& path) {
  // setTexture clears the path, so the path is stored after it.
  setTexture(Textures::load(path));
  _path = path;
}

void Sprite::setTexture(Texture* texture) {
  _texture = texture;
  _path.clear();
  setPart(texture ? Rect({}, texture->size()) : Rect());
}

bool Sprite::hasPicture() const {
  return _texture;
}

Texture* Sprite::texture() const {
  return _texture;
}

void Sprite::setPart(Rect pixels) {
  // Cut to the texture: 20 pixels from x = 90 in a texture 100 wide leave 10.
  _part = _texture ? pixels.intersection({{}, _texture->size()}) : Rect();
  setContentSize(_part.size());
}

void Sprite::draw(Canvas& canvas) {
  if (!_texture) return;
  canvas.quad(_texture, {{}, contentSize()}, _texture->fractions(_part), canvas.color(), _additive);
}
