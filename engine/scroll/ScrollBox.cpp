/*
 * Shows a part of a larger inner layout and moves that layout under the finger. Children and
 * searches are passed on to the inner layout, while touches go to the Scroller base, which calls
 * back moveContent() with new positions. update() runs from the first touch or scrollTo() until
 * the content rests and the bar has faded. Listeners hear each move through tell(), and the start
 * and end of a scroll that a finger began.
 */
#include "engine/scroll/ScrollBox.h"

#include "engine/draw/Canvas.h"

namespace {
constexpr float barSeconds = 0.6f;
constexpr float barFade = 0.3f;
constexpr float barWidth = 5;
constexpr uint8_t barOpacity = 160;
}  // namespace

ScrollBox::ScrollBox() = default;

ScrollBox::~ScrollBox() = default;

ScrollBox* ScrollBox::create(Size size, ScrollDirection direction) {
  return make<ScrollBox>(size, direction);
}

bool ScrollBox::init() {
  return init({}, ScrollDirection::vertical);
}

bool ScrollBox::init(Size size, ScrollDirection direction) {
  // The overrides, such as setContentSize(), use the inner layout without a check, so it must
  // exist before the base's init() can reach them.
  _inner = Layout::create();
  if (!Layout::init()) return false;
  // The own add() would put the inner layout into itself.
  Layout::add(_inner, 0);
  setDirection(direction);
  setClips(true);
  setContentSize(size);
  setTouchEnabled(true);
  return true;
}

// --- Container ----------------------------------------------------------------------------------

void ScrollBox::setInnerSize(Size size) {
  // The wish is kept apart from the real size, so that a view that grows and shrinks again gets
  // back the smaller container.
  _innerSize = size;
  fitInner(height());
}

void ScrollBox::setContentSize(const Size& size) {
  // Must be read before the base changes it, since fitInner() measures from the old top edge.
  const float oldHeight = height();
  Layout::setContentSize(size);
  fitInner(oldHeight);
}

// Keeps the distance between the top of the content and the top of the view. A view 400 high with
// 1000 of content at y -600 shows the top, so aboveView is 0. If the content grows to 1200, y
// becomes 400 + 0 - 1200 = -800, again the top.
void ScrollBox::fitInner(float oldHeight) {
  const float aboveView = innerPosition().y + innerSize().height - oldHeight;
  _inner->setContentSize({std::max(_innerSize.width, width()), std::max(_innerSize.height, height())});
  const Vec2 position(innerPosition().x, height() + aboveView - innerSize().height);
  if (clamped(position) != innerPosition()) moveContent(clamped(position));
}

// The size of the rectangle is the way the content can go: 1000 of content in a view of 400 gives
// a low end of -600 and a height of 600, so y runs from -600 to 0. Content that fits gives an
// empty range at 0.
Rect ScrollBox::contentRange() const {
  const float left = std::min(0.0f, width() - innerSize().width);
  const float low = std::min(0.0f, height() - innerSize().height);
  return {left, low, -left, -low};
}

void ScrollBox::setInnerPosition(Vec2 position) {
  position = clamped(position);
  // Setting the present position neither stops a running movement nor tells the listener.
  if (position == innerPosition()) return;
  stopScrolling();
  moveContent(position);
}

void ScrollBox::scrollTo(Vec2 position, float seconds) {
  if (seconds <= 0) return setInnerPosition(position);
  glide(clamped(position), seconds);
  // glide() only notes the goal; the movement itself happens in update().
  startUpdate();
}

void ScrollBox::moveContent(Vec2 position) {
  _inner->setPosition(position);
  tell(ScrollEvent::containerMoved);
}

void ScrollBox::tell(ScrollEvent event) {
  // A listener that moves the container isn't told about that.
  if (!_scroll || _telling) return;
  // The listener may remove this box or set another callback. The reference and the copy keep both
  // alive until the call returns.
  const RefPtr<Node> keep(this);
  const ScrollCallback callback = _scroll;
  _telling = true;
  callback(this, event);
  _telling = false;
}

void ScrollBox::add(Node* child, int z) {
  _inner->add(child, z);
}

void ScrollBox::remove(Node* child, bool cleanup) {
  _inner->remove(child, cleanup);
}

void ScrollBox::removeAll(bool cleanup) {
  _inner->removeAll(cleanup);
}

Node* ScrollBox::find(int tag) const {
  return _inner->find(tag);
}

Node* ScrollBox::find(const std::string& name) const {
  return _inner->find(name);
}

void ScrollBox::layOut() {
  _inner->layOut();
}

void ScrollBox::onEnter() {
  Layout::onEnter();
  // onExit() drops a drag or a bounce without moving anything, so the content may still stand past
  // an end.
  if (clamped(innerPosition()) != innerPosition()) moveContent(clamped(innerPosition()));
}

void ScrollBox::onExit() {
  forgetTouches();
  Layout::onExit();
}

// --- Touches and movement -----------------------------------------------------------------------

bool ScrollBox::touchBegan(Touch* touch) {
  if (!Layout::touchBegan(touch)) return false;
  hold(touch);
  // Updates are needed during the drag too, because advance() measures the finger's speed there.
  startUpdate();
  return true;
}

void ScrollBox::touchMoved(Touch* touch) {
  Layout::touchMoved(touch);
  drag(touch);
  // The flag lets began come once per scroll; update() clears it when it tells of the end.
  if (hasMoved() && !std::exchange(_scrolling, true)) tell(ScrollEvent::began);
}

void ScrollBox::touchEnded(Touch* touch) {
  // This leaves hasMoved() as it is, so the next step can still ask about this touch.
  letGo(touch);
  // Scrolling is no click.
  hasMoved() ? Layout::touchCancelled(touch) : Layout::touchEnded(touch);
}

void ScrollBox::touchCancelled(Touch* touch) {
  letGo(touch);
  Layout::touchCancelled(touch);
}

void ScrollBox::update(float seconds) {
  const bool moves = advance(seconds);
  // The bar gets its full time on every moving frame and counts down at rest. Updates therefore go
  // on after the content has stopped, while ended is told on the first frame at rest.
  _barTime = moves ? barSeconds : _barTime - seconds;
  if (!moves && _barTime <= 0) stopUpdate();
  if (!moves && std::exchange(_scrolling, false)) tell(ScrollEvent::ended);
}

// --- Scroll bar ---------------------------------------------------------------------------------

void ScrollBox::setScrollBar(bool on, Vec2 distanceFromCorner, Rgb color) {
  _bar = on;
  _barDistance = distanceFromCorner;
  _barColor = color;
}

void ScrollBox::drawTree(Canvas& canvas) {
  Layout::drawTree(canvas);
  if (_bar && _barTime > 0 && isVisible()) drawBar(canvas);
}

void ScrollBox::drawBar(Canvas& canvas) const {
  // Fades over the last 0.3 seconds: with 0.15 left the share is a half and the opacity 80.
  const float shown = std::min(1.0f, _barTime / barFade);
  canvas.setSpace(worldTransform(), shownColor());
  const Rgba color = Rgba(_barColor, static_cast<uint8_t>(barOpacity * shown)) * canvas.color();
  // Where along the view the bar stands, and how much of it it takes.
  const Vec2 start(-innerPosition().x / innerSize().width, -innerPosition().y / innerSize().height);
  // Both are shares of the content. A view of 400 over 1000 at y -600 starts at 0.6 and is 0.4
  // long, so the bar fills the upper end of its track. A length of 1 means that nothing can scroll
  // on that axis, and no bar is drawn.
  const Vec2 length(width() / innerSize().width, height() / innerSize().height);
  const Size track(width() - 2 * _barDistance.x, height() - 2 * _barDistance.y);
  if (length.y < 1) {
    canvas.fill({width() - _barDistance.x - barWidth, _barDistance.y + start.y * track.height, barWidth,
                 length.y * track.height},
                color);
  }
  if (length.x < 1) {
    canvas.fill({_barDistance.x + start.x * track.width, _barDistance.y, length.x * track.width, barWidth},
                color);
  }
}
