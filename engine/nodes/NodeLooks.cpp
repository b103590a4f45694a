// Where a node stands and how it is drawn.
#include "engine/draw/Canvas.h"
#include "engine/nodes/Node.h"

namespace {

// Turns NaN and the infinities into 0. The setters of place, anchor, size, scale and rotation go
// through here, so one bad number can't spread into the transforms of all nodes below.
float finite(float number) {
  return std::isfinite(number) ? number : 0;
}

Vec2 finite(Vec2 numbers) {
  return {finite(numbers.x), finite(numbers.y)};
}

}  // namespace

// --- Place --------------------------------------------------------------------------------------

void Node::setPosition(Vec2 position) {
  _position = finite(position);
  transformChanged();
}

void Node::setAnchor(Vec2 anchor) {
  _anchor = finite(anchor);
  transformChanged();
}

void Node::setAnchorPositions(bool on) {
  _anchorPositions = on;
  transformChanged();
}

void Node::setContentSize(const Size& size) {
  _contentSize = {finite(size.width), finite(size.height)};
  transformChanged();
}

void Node::setScale(float scale) {
  setScale(scale, scale);
}

void Node::setScale(float x, float y) {
  _scale = finite({x, y});
  transformChanged();
}

void Node::setRotation(float degrees) {
  _rotation = finite(degrees);
  transformChanged();
}

// The box is in the parent's space, not in the world's.
Rect Node::boundingBox() const {
  return localTransform().apply(Rect({0, 0}, _contentSize));
}

const Transform& Node::worldTransform() const {
  if (!_transformValid) {
    // Going through the parent validates the ancestors first, so a valid node never hangs below
    // one this walk left invalid.
    _worldTransform = _parent ? _parent->worldTransform() * localTransform() : localTransform();
    _transformValid = true;
  }
  return _worldTransform;
}

void Node::transformChanged() {
  // Nodes below an invalid one are invalid already, which ends the walk early when several setters
  // run in a row.
  if (!_transformValid) return;
  _transformValid = false;
  for (Node* child : _children) child->transformChanged();
}

Transform Node::localTransform() const {
  const Vec2 pivot(_anchor.x * _contentSize.width, _anchor.y * _contentSize.height);
  // The position is either where the anchor point goes or where the bottom left corner would be
  // without scale and rotation.
  const Vec2 place = _anchorPositions ? _position : _position + pivot;
  Transform local{_scale.x, 0, 0, _scale.y, 0, 0};
  if (_rotation != 0) {
    const float radians = _rotation * static_cast<float>(M_PI / 180);
    const float sine = std::sin(radians);
    const float cosine = std::cos(radians);
    local = {cosine * _scale.x, -sine * _scale.x, sine * _scale.y, cosine * _scale.y, 0, 0};
  }
  // The translation is still 0 here, so this moves the scaled and turned pivot onto its place.
  // With pivot (50, 20), scale 2 and place (0, 0) it gives (-100, -40).
  const Vec2 moved = place - local.apply(pivot);
  local.tx = moved.x;
  local.ty = moved.y;
  return local;
}

Transform Node::pictureTransform() const {
  if (!_flippedX) return worldTransform();
  // Maps x to width - x, so the picture stays in its own box. Children build on worldTransform and
  // are not mirrored.
  Transform mirror;
  mirror.a = -1;
  mirror.tx = _contentSize.width;
  return worldTransform() * mirror;
}

// --- Looks --------------------------------------------------------------------------------------

void Node::setVisible(bool visible) {
  _visible = visible;
}

bool Node::isShown() const {
  const Node* node = this;
  while (node && node->_visible) node = node->_parent;
  return !node;
}

void Node::setColor(Rgb color) {
  _color = color;
}

void Node::setOpacity(uint8_t opacity) {
  _opacity = opacity;
}

Rgba Node::shownColor() const {
  const Rgba own(_color, _opacity);
  // The parent's flags decide, not the node's own. If both are off, nothing from further up gets
  // through either.
  if (!_parent || !(_parent->_cascadesColor || _parent->_cascadesOpacity)) return own;
  const Rgba above = _parent->shownColor();
  return own *
         Rgba(_parent->_cascadesColor ? above.rgb() : Rgb::white, _parent->_cascadesOpacity ? above.a : 255);
}

void Node::draw(Canvas&) {}

void Node::drawTree(Canvas& canvas) {
  if (!_visible) return;
  const Vector<Node*>& drawn = children();
  size_t i = 0;
  // Children with a negative z lie behind the node's own picture. The loop stops at the first
  // other one, so it needs the children in ascending z.
  for (; i < drawn.size() && drawn[i]->_z < 0; ++i) drawn[i]->drawTree(canvas);
  // Set only now, because the children drawn before have set spaces of their own on the same
  // canvas.
  canvas.setSpace(pictureTransform(), shownColor());
  draw(canvas);
  for (; i < drawn.size(); ++i) drawn[i]->drawTree(canvas);
}

void Node::drawClipped(Canvas& canvas) {
  if (!_visible) return;
  canvas.pushClip(worldTransform().apply(Rect({}, _contentSize)));
  // Named with its class to avoid the virtual call: an override of drawTree that uses drawClipped
  // would otherwise call itself without end.
  Node::drawTree(canvas);
  canvas.popClip();
}

bool Node::letsTouchThrough(Vec2) const {
  return true;
}
