/*
 * Gives a node touches, clicks, a pressed look and a way to draw nodes that it keeps outside the
 * tree. The listener lets a touch begin only on an enabled widget that it hits; touchBegan() then
 * sets _pressing, and the later phases do nothing once that is false. Release, cancelling,
 * scrolling and disabling all clear it, so a press ends only once. The finger may leave and come
 * back meanwhile, which changes only _pressed and the looks.
 */
#include "engine/widgets/Widget.h"

#include "engine/draw/Canvas.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/scroll/Scroller.h"

Widget::Widget() = default;

Widget::~Widget() = default;

Widget* Widget::create() {
  return make<Widget>();
}

bool Widget::init() {
  if (!Node::init()) return false;
  setAnchor(0.5f, 0.5f);
  // Reaches onSizeChanged() through the virtual setter, possibly before a subclass's init has made
  // its parts, so overrides have to cope with that.
  setContentSize({});
  return true;
}

void Widget::setContentSize(const Size& size) {
  Node::setContentSize(size);
  onSizeChanged();
}

// --- Touches ------------------------------------------------------------------------------------

void Widget::setTouchEnabled(bool on) {
  if (on == _touchEnabled) return;
  _touchEnabled = on;
  if (!_listener) listenToTouches();
  if (on) {
    addTouchListener(_listener);
  } else {
    setPressed(false);
    Input::remove(this, _listener);
  }
}

void Widget::listenToTouches() {
  _listener = TouchListener::create();
  _listener->began = [this](Touch* touch) {
    return _enabled && hits(touch->location()) && touchBegan(touch);
  };
  _listener->moved = [this](Touch* touch) { touchMoved(touch); };
  _listener->ended = [this](Touch* touch) { touchEnded(touch); };
  _listener->cancelled = [this](Touch* touch) { touchCancelled(touch); };
}

bool Widget::hits(Vec2 worldPoint) const {
  return covers(worldPoint);
}

bool Widget::touchBegan(Touch* touch) {
  // Set anew for each touch, because the scroller case below may have turned it off for the last
  // one.
  _listener->swallows = _swallows;
  if (letsScroll()) {
    // Another button got here first; only what scrolls may follow the touch.
    if (touch->isPressing()) return false;
    if (_swallows) touch->setPressing();
    if (Scroller::isAround(this)) _listener->swallows = false;
  }
  _beganPoint = touch->location();
  _movedPoint = {};
  _pressing = true;
  setPressed(true);
  tell(TouchPhase::began);
  return true;
}

bool Widget::scrolls(const Touch* touch) const {
  return touch->isDrag() && letsScroll() && Scroller::isAround(this);
}

void Widget::touchMoved(Touch* touch) {
  // Named with its class, so overrides of touchCancelled() are not run. Further moves of the same
  // drag find _pressing false and tell nothing.
  if (scrolls(touch)) return Widget::touchCancelled(touch);
  if (!_pressing) return;
  _movedPoint = touch->location();
  // Sliding off only lifts the pressed look; sliding back restores it, and a release there still
  // clicks.
  setPressed(hits(_movedPoint));
  tell(TouchPhase::moved);
}

void Widget::touchEnded(Touch* touch) {
  if (scrolls(touch)) return Widget::touchCancelled(touch);
  if (!std::exchange(_pressing, false)) return;
  setPressed(false);
  tell(TouchPhase::ended);
  // Asked after tell(), whose callback may have disabled the widget.
  if (_enabled && hits(touch->location())) click();
}

void Widget::touchCancelled(Touch*) {
  if (!std::exchange(_pressing, false)) return;
  setPressed(false);
  tell(TouchPhase::cancelled);
}

// The callbacks are copied, because they may set others.
void Widget::click() {
  const RefPtr<Node> keep(this);
  if (const Callback callback = _click) callback(this);
}

void Widget::tell(TouchPhase phase) {
  const RefPtr<Node> keep(this);
  if (const auto callback = _touch) callback(this, phase);
}

void Widget::setEnabled(bool enabled) {
  _enabled = enabled;
  if (enabled) return;
  _pressing = false;
  setPressed(false);
}

void Widget::setPressed(bool pressed) {
  if (pressed == _pressed) return;
  _pressed = pressed;
  // With a zoom of 0.05, scale 2 becomes 2.1 while pressed and goes back to 2 afterwards. If it
  // was set to 3 in between, it stays 3.
  const Vec2 scale(scaleX(), scaleY());
  // Unless somebody, such as an action, has set another one meanwhile.
  if (std::exchange(_zoomed, false) && scale == _zoomedScale) setScale(_restScale.x, _restScale.y);
  if (pressed && _pressZoom != 0) {
    _zoomed = true;
    _restScale = scale;
    _zoomedScale = scale * (1 + _pressZoom);
    setScale(_zoomedScale.x, _zoomedScale.y);
  }
  pressedChanged();
}

// --- Drawing ------------------------------------------------------------------------------------

void Widget::drawPart(Canvas& canvas, Node* part, const Rect& target) const {
  // An empty part has nothing to show and would divide by zero below.
  if (part->width() <= 0 || part->height() <= 0) return;
  // A part of 50 by 20 on a target of 100 by 20 is scaled by 2 and 1, then moved to the target's
  // corner.
  const Transform place{target.width / part->width(),   0,        0,
                        target.height / part->height(), target.x, target.y};
  canvas.setSpace(pictureTransform() * place, partColor());
  part->draw(canvas);
  // Puts back the widget's own space and colour for whatever it draws next.
  canvas.setSpace(pictureTransform(), shownColor());
}

void Widget::drawPart(Canvas& canvas, Node* part) const {
  const Size& size = part->contentSize();
  drawPart(canvas, part, {{(width() - size.width) / 2, (height() - size.height) / 2}, size});
}
