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
    const Vec2 whole(std::round(places[0].x), std::round(places[0].y));
    const Vec2 moved = whole - places[0];
    for (Vec2& place : places) place += moved;
  }
  push(texture, places, part, color, false);
}

void Canvas::push(const Texture* texture, const Corners& corners, const Rect& part, Rgba color,
                  bool additive) {
  const uintptr_t handle = texture ? texture->handle() : 0;
  if (color.a == 0 || (texture && !handle)) return;
  if (!isSeen(corners)) return;

  if (handle != _texture || additive != _additive) {
    flush();
    _texture = handle;
    _additive = additive;
  }
  // Rounding must not lead past the texture: the device refuses that.
  const float right = std::min(1.0f, part.right());
  const float bottom = std::min(1.0f, part.top());
  _vertices.push_back({corners[0], color, {part.x, part.y}});
  _vertices.push_back({corners[1], color, {right, part.y}});
  _vertices.push_back({corners[2], color, {right, bottom}});
  _vertices.push_back({corners[3], color, {part.x, bottom}});
}

Canvas::Corners Canvas::corners(const Rect& target) const {
  return {_toTarget.apply({target.x, target.top()}), _toTarget.apply({target.right(), target.top()}),
          _toTarget.apply({target.right(), target.y}), _toTarget.apply({target.x, target.y})};
}

bool Canvas::isSeen(const Corners& corners) const {
  const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
  const auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
  return !_seen.isEmpty() && right > _seen.x && left < _seen.right() && bottom > _seen.y && top < _seen.top();
}

void Canvas::pushPixelClip(const Rect& pixels) {
  flush();
  _outerClips.push_back(_seen);
  // Whole pixels, so that neighbours neither overlap nor leave a gap.
  const float left = std::round(pixels.x);
  const float top = std::round(pixels.y);
  _seen = _seen.intersection({left, top, std::round(pixels.right()) - left, std::round(pixels.top()) - top});
  _device.clip(_seen);
}

void Canvas::popClip() {
  flush();
  _seen = _outerClips.back();
  _outerClips.pop_back();
  _device.clip(_outerClips.empty() ? Rect() : _seen);
}

void Canvas::flush() {
  if (!_vertices.empty())
    _device.quads(_texture, _vertices.data(), static_cast<int>(_vertices.size()), _additive);
  _vertices.clear();
}
