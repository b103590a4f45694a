/*
 * Draws one texture as up to nine quads, so that the corners keep their size while the rest
 * stretches to the node's size. The picture setters only store what they get and, until a size has
 * been set from outside, take over the picture's size. That inner resize goes straight to
 * Node::setContentSize, past the override here that marks the size as set. The cuts are worked out
 * anew in each draw.
 */
#include "engine/nodes/NineSlice.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Textures.h"

namespace {

// Where the two cuts along one side of the picture lie, as fractions of the picture and in points of the
// node. The fixed edges shrink evenly when the node is smaller than both.
struct Cuts {
  Cuts(float picture, float start, float length, float target) {
    // A picture 30 wide with a middle of 10 starting at 10 puts the node cuts at 0, 10, 90, 100
    // for a target of 100. For a target of 10, fit is 0.5 and they are 0, 5, 5, 10, which leaves
    // the middle no room.
    const float before = start;
    const float after = picture - start - length;
    const float fit = before + after > target ? target / (before + after) : 1;
    texture[1] = start / picture;
    texture[2] = (start + length) / picture;
    node[1] = before * fit;
    node[2] = target - after * fit;
    node[3] = target;
  }
  float texture[4] = {0, 0, 0, 1};
  float node[4] = {0, 0, 0, 0};
};

}  // namespace

NineSlice::NineSlice() = default;
NineSlice::~NineSlice() = default;

NineSlice* NineSlice::create(const std::string& path, Rect middle, Size size) {
  return make<NineSlice>(path, middle, size);
}

NineSlice* NineSlice::createWithMargin(const std::string& path, float margin, Size size) {
  const Size picture = Textures::sizeOf(path);
  return create(path, {margin, margin, picture.width - 2 * margin, picture.height - 2 * margin}, size);
}

bool NineSlice::init() {
  if (!Node::init()) return false;
  setAnchor(0.5f, 0.5f);
  return true;
}

bool NineSlice::init(const std::string& path, Rect middle, Size size) {
  if (!init()) return false;
  setPicture(path, middle);
  // The default size leaves _sizeSet false, so the node goes on following its picture.
  if (size != Size()) setContentSize(size);
  return true;
}

void NineSlice::setPicture(const std::string& path, Rect middle) {
  _path = path;
  _middle = middle;
  setTexture(Textures::load(path));
}

void NineSlice::setTexture(Texture* texture) {
  _texture = texture;
  if (!_sizeSet) Node::setContentSize(pictureSize());
}

bool NineSlice::hasPicture() const {
  return _texture;
}

Size NineSlice::pictureSize() const {
  return _texture ? _texture->size() : Size();
}

void NineSlice::setContentSize(const Size& size) {
  _sizeSet = true;
  Node::setContentSize(size);
}

void NineSlice::draw(Canvas& canvas) {
  if (!_texture) return;
  const Size& picture = _texture->size();
  Rect middle = _middle.intersection({{}, picture});
  if (middle.isEmpty())
    middle = {picture.width / 3, picture.height / 3, picture.width / 3, picture.height / 3};

  // Along y the texture runs down and the node up.
  const Cuts x(picture.width, middle.x, middle.width, width());
  const Cuts y(picture.height, middle.y, middle.height, height());
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      // Row 0 is the picture's top: at height 100 with cuts 0, 10, 90, 100 it starts at y 90 and
      // is 10 high.
      const Rect target(x.node[column], height() - y.node[row + 1], x.node[column + 1] - x.node[column],
                        y.node[row + 1] - y.node[row]);
      if (target.isEmpty()) continue;
      canvas.quad(_texture, target,
                  {x.texture[column], y.texture[row], x.texture[column + 1] - x.texture[column],
                   y.texture[row + 1] - y.texture[row]});
    }
  }
}
