/*
 * Turns rectangles of nodes into quads in target pixels and gathers them until the texture, the
 * blending or the clip changes. `setView` comes before `setSpace`, which builds on its transform;
 * rectangles then pass through `corners` and `push`, which drops what cannot be seen. Quads wait
 * in `_vertices` until `flush`, so the last ones of a frame need that call.
 */
#include "engine/draw/Canvas.h"

#include "engine/device/ScreenDevice.h"
#include "engine/draw/Texture.h"

void Canvas::setView(const Transform& view, Size target) {
  constexpr float far = 1e6f;
  _view = view;
  _seen = target == Size() ? Rect(-far, -far, 2 * far, 2 * far) : Rect({}, target);
}

void Canvas::setSpace(const Transform& nodeToWorld, Rgba color) {
  _toTarget = _view * nodeToWorld;
  _color = color;
}

void Canvas::quad(const Texture* texture, const Rect& target, const Rect& part, Rgba color, bool additive) {
  push(texture, corners(target), part, color, additive);
}

void Canvas::letter(const Texture* texture, const Rect& target, const Rect& part, Rgba color) {
  Corners places = corners(target);
  if (_toTarget.b == 0 && _toTarget.c == 0) {
    // One shift for all four corners keeps the letter's size: a first corner at (10.4, 20.6) goes
    // to (10, 21), and the others move by (-0.4, 0.4) too.
    const Vec2 whole(std::round(places[0].x), std::round(places[0].y));
    const Vec2 moved = whole - places[0];
    for (Vec2& place : places) place += moved;
  }
  push(texture, places, part, color, false);
}

void Canvas::push(const Texture* texture, const Corners& corners, const Rect& part, Rgba color,
                  bool additive) {
  const uintptr_t handle = texture ? texture->handle() : 0;
  // Without a texture the handle is 0 as well, but that means a plain fill; a texture with handle
  // 0 has nothing to show.
  if (color.a == 0 || (texture && !handle)) return;
  if (!isSeen(corners)) return;

  if (handle != _texture || additive != _additive) {
    // The waiting quads go out with the old texture and blending, so this comes before both
    // change.
    flush();
    _texture = handle;
    _additive = additive;
  }
  // Rounding must not lead past the texture: the device refuses that.
  const float right = std::min(1.0f, part.right());
  const float bottom = std::min(1.0f, part.top());
  if (_count + 4 > _vertices.size()) _vertices.resize(std::max<size_t>(1024, 2 * _vertices.size()));
  Vertex* vertex = &_vertices[_count];
  vertex[0] = {corners[0], color, {part.x, part.y}};
  vertex[1] = {corners[1], color, {right, part.y}};
  vertex[2] = {corners[2], color, {right, bottom}};
  vertex[3] = {corners[3], color, {part.x, bottom}};
  _count += 4;
}

Canvas::Corners Canvas::corners(const Rect& target) const {
  const Vec2 across(_toTarget.a * target.width, _toTarget.b * target.width);
  // `top()` is the greater y of a node's rectangle, so the way down is negated: with `d` = -2, a
  // height of 10 leads 20 pixels down.
  const Vec2 down(-_toTarget.c * target.height, -_toTarget.d * target.height);
  const Vec2 first = _toTarget.apply({target.x, target.top()});
  return {first, first + across, first + across + down, first + down};
}

bool Canvas::isSeen(const Corners& corners) const {
  const auto& [a, b, c, d] = corners;
  const float left = std::min(std::min(a.x, b.x), std::min(c.x, d.x));
  const float right = std::max(std::max(a.x, b.x), std::max(c.x, d.x));
  const float top = std::min(std::min(a.y, b.y), std::min(c.y, d.y));
  const float bottom = std::max(std::max(a.y, b.y), std::max(c.y, d.y));
  return !_seen.isEmpty() && right > _seen.x && left < _seen.right() && bottom > _seen.y && top < _seen.top();
}

void Canvas::pushPixelClip(const Rect& pixels) {
  flush();
  _outerClips.push_back(_seen);
  // Whole pixels, so that neighbours neither overlap nor leave a gap.
  const float left = std::round(pixels.x);
  const float top = std::round(pixels.y);
  // The edges are rounded, not the width: 0 to 10.4 and 10.4 to 20 meet at 10.
  _seen = _seen.intersection({left, top, std::round(pixels.right()) - left, std::round(pixels.top()) - top});
  _device.clip(_seen);
}

// Needs a push before it, since `back()` of an empty list is undefined. Quads still waiting belong
// to the inner clip and go out first.
void Canvas::popClip() {
  flush();
  _seen = _outerClips.back();
  _outerClips.pop_back();
  _device.clip(_outerClips.empty() ? Rect() : _seen);
}

void Canvas::flush() {
  if (_count > 0) _device.quads(_texture, _vertices.data(), static_cast<int>(_count), _additive);
  _count = 0;
}
