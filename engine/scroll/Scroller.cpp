/*
 * Turns touches, wheel steps and time into positions of the content, which the derived view
 * applies in moveContent(). hold(), drag() and letGo() follow one gesture, and advance() has to
 * run once a frame during and after it. While a finger is down advance() measures speed;
 * afterwards it glides to a goal or coasts with friction and a pull back from the ends. Position
 * and range are asked of the view anew, so they may change between frames.
 */
#include "engine/scroll/Scroller.h"

#include "engine/input/Touch.h"
#include "engine/nodes/Node.h"

namespace {
// Shares of speed and of overshoot that are lost in a second, as exponents.
constexpr float friction = 3;
constexpr float frictionPastEnd = 25;
constexpr float pullBack = 12;
// Slower or nearer than this nobody sees a movement.
constexpr float restSpeed = 10;
constexpr float restDistance = 0.5f;
}  // namespace

Scroller::Scroller() = default;

Scroller::~Scroller() = default;

bool Scroller::isAround(const Node* node) {
  for (const Node* around = node->parent(); around; around = around->parent()) {
    const auto* scroller = dynamic_cast<const Scroller*>(around);
    // A scroller that takes no touches is passed over, and the search goes on further out.
    if (scroller && scroller->takesTouches()) return true;
  }
  return false;
}

Vec2 Scroller::clamped(Vec2 position) const {
  const Rect range = contentRange();
  // std::clamp needs its low end not above its high end, so contentRange() must never return a
  // negative width or height.
  return {std::clamp(position.x, range.x, range.right()), std::clamp(position.y, range.y, range.top())};
}

void Scroller::stopScrolling() {
  _speed = {};
  _glideTime = 0;
}

bool Scroller::roll(float distance) {
  const auto allows = [this](ScrollDirection axis) {
    // The directions are bits: both is 3 and so contains vertical, 1, and horizontal, 2.
    return static_cast<int>(_direction) & static_cast<int>(axis);
  };
  const Rect range = contentRange();
  const bool isVertical = allows(ScrollDirection::vertical) && range.height > 0;
  if (!takesTouches() || !(isVertical || (allows(ScrollDirection::horizontal) && range.width > 0)))
    return false;
  // While a finger holds the content, the wheel's step is used up without moving it.
  if (isDragging()) return true;
  stopScrolling();
  moveContent(clamped(contentPosition() + (isVertical ? Vec2(0, distance) : Vec2(-distance, 0))));
  return true;
}

void Scroller::forgetTouches() {
  stopScrolling();
  _touches.clear();
}

void Scroller::hold(Touch* touch) {
  stopScrolling();
  // A further finger joins the gesture and must not reset what the first one has done.
  if (_touches.empty()) {
    _moved = false;
    _dragged = {};
  }
  _touches.push(touch);
}

void Scroller::drag(Touch* touch) {
  // Of several fingers the one held longest moves the content; the next takes over when it lifts.
  if (touch != _touches.front()) return;
  _moved = _moved || touch->isDrag();
  if (!_moved) return;
  const int direction = static_cast<int>(_direction);
  const Vec2 from = contentPosition();
  Vec2 to = from;
  if (direction & static_cast<int>(ScrollDirection::horizontal)) to.x += touch->delta().x;
  if (direction & static_cast<int>(ScrollDirection::vertical)) to.y += touch->delta().y;
  if (!_bounces) to = clamped(to);
  if (to == from) return;
  // Counts the way the content really went, so pulling against a fixed end builds up no speed.
  _dragged += to - from;
  moveContent(to);
}

void Scroller::letGo(Touch* touch) {
  _touches.remove(touch);
  // A moved touch leaves the speed from the last frames for coast() to use.
  if (!_moved || !_inertia) _speed = {};
}

void Scroller::glide(Vec2 goal, float seconds) {
  _speed = {};
  _from = contentPosition();
  _goal = goal;
  _glided = 0;
  _glideTime = seconds;
}

bool Scroller::advance(float seconds) {
  if (seconds <= 0) return true;
  if (isDragging()) {
    // Half of the old speed stays, so that one slow frame doesn't stop the content.
    _speed = (_speed + _dragged * (1 / seconds)) * 0.5f;
    _dragged = {};
    return true;
  }
  if (_glideTime <= 0) return coast(seconds);
  _glided += seconds;
  const float left = std::max(0.0f, 1 - _glided / _glideTime);
  // Cleared before the move, because a listener may start a new glide from there.
  if (left <= 0) _glideTime = 0;
  // The rest of the way shrinks with the cube of the time left. On a glide from 0 to 80, half the
  // time leaves an eighth, so the content is at 70.
  moveContent(_goal + (_from - _goal) * (left * left * left));
  return true;
}

bool Scroller::coast(float seconds) {
  const Vec2 from = contentPosition();
  // The exact way under decaying speed, which makes it independent of the frame rate. A speed of
  // 600 carries the content towards 600 / 3 = 200 points in all.
  Vec2 to = from + _speed * ((1 - std::exp(-friction * seconds)) / friction);
  _speed = _speed * std::exp(-friction * seconds);
  const Vec2 inside = clamped(to);
  // Past an end a stronger friction brakes the content and the overshoot shrinks by itself, so it
  // comes back without a speed of its own.
  if (to != inside && _bounces) {
    _speed = _speed * std::exp(-frictionPastEnd * seconds);
    to = inside + (to - inside) * std::exp(-pullBack * seconds);
  }
  if (!_bounces) {
    // Only the axis that hit its end stops; the other goes on.
    if (to.x != inside.x) _speed.x = 0;
    if (to.y != inside.y) _speed.y = 0;
    to = inside;
  }
  // Both must be small: slow content far past an end still has to come back. What overshoot is
  // left, under half a point, is then dropped in one step.
  const bool atRest = _speed.length() < restSpeed && (to - inside).length() < restDistance;
  if (atRest) {
    _speed = {};
    to = inside;
  }
  if (to != from) moveContent(to);
  return !atRest;
}
