/*
 * Clips a container to the view and lets fingers or code move it. Its touch listener feeds the
 * Scroller base, which answers with calls of moveContent(); update() keeps inertia, bounces and
 * animated offsets going. Each move reaches didScroll() first and the delegate second. Changes of
 * size go through settle(), which puts the container back into its range.
 */
#include "engine/scroll/ScrollView.h"

#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"

namespace {
constexpr float animatedSeconds = 0.3f;
}

ScrollView::ScrollView() {
  Scroller::setDirection(ScrollDirection::both);
  setBounces(true);
}

ScrollView::~ScrollView() = default;

ScrollView* ScrollView::create(Size viewSize, Node* container) {
  return make<ScrollView>(viewSize, container);
}

bool ScrollView::init() {
  return init({}, nullptr);
}

bool ScrollView::init(Size viewSize, Node* container) {
  if (!Layer::init()) return false;
  // Without a container the view makes an empty one of its own size, so the other methods can
  // count on having one after init().
  if (!container) {
    container = Node::create();
    container->setContentSize(viewSize);
  }
  setContainer(container);
  setContentSize(viewSize);
  listenToTouches();
  return true;
}

void ScrollView::listenToTouches() {
  auto* listener = TouchListener::create();
  listener->began = [this](Touch* touch) {
    // Both conditions count only when the touch begins. A finger that is already held is followed
    // to its end, even if touches are turned off or it leaves the view.
    return _touchEnabled && letsTouchThrough(touch->location()) && touchBegan(touch);
  };
  listener->moved = [this](Touch* touch) { touchMoved(touch); };
  listener->ended = [this](Touch* touch) { touchEnded(touch); };
  listener->cancelled = [this](Touch* touch) { touchCancelled(touch); };
  addTouchListener(listener);
}

void ScrollView::setContainer(Node* container) {
  // The base's remove() and add() are meant here, as the own ones work on the container's
  // children.
  if (_container) Layer::remove(_container, true);
  _container = container;
  // The offset is the place of the bottom left corner.
  container->setAnchor(0, 0);
  container->setPosition(0, 0);
  Layer::add(container, 0);
  settle();
}

void ScrollView::setContainerSize(Size size) {
  _container->setContentSize(size);
  settle();
}

void ScrollView::setContentSize(const Size& size) {
  Layer::setContentSize(size);
  // A size may be set before init() has made the container.
  if (_container) settle();
}

void ScrollView::settle() {
  const Vec2 offset = clamped(this->offset());
  // A finger may hold the content past an end, so a drag isn't corrected here. Subclasses still
  // hear of the new size, but the delegate is told only when the container really moves.
  if (isDragging() || offset == this->offset()) {
    didScroll();
  } else {
    moveContent(offset);
  }
}

// Content lower than the view has one valid place: hanging from the top.
Rect ScrollView::contentRange() const {
  // The scale counts: a container 300 wide at scale 2 in a view of 320 may go left to -280.
  const float left = std::min(0.0f, width() - _container->width() * _container->scaleX());
  // With content 1000 high in a view of 400 this is -600, and the range reaches up to 0. With
  // content 250 high it is 150 and the range has no height, so 150 is both its ends.
  const float low = height() - _container->height() * _container->scaleY();
  return {left, low, -left, std::max(0.0f, -low)};
}

void ScrollView::setOffset(Vec2 offset, bool animated) {
  if (animated) {
    glide(clamped(offset), animatedSeconds);
    startUpdate();
  } else {
    // Ends a glide or inertia, which would otherwise carry the content away from the new offset on
    // the next frame. The delegate is told even if the offset stays the same.
    stopScrolling();
    moveContent(clamped(offset));
  }
}

void ScrollView::moveContent(Vec2 offset) {
  // The calls below may take this view out of its parent, and the flag is still written after
  // them.
  const RefPtr<Node> keep(this);
  _container->setPosition(offset);
  // Stands before the check below, so that subclasses also hear of offsets which the delegate
  // sets.
  didScroll();
  // The delegate may set the offset itself; it isn't told about that.
  if (!_delegate || _telling) return;
  // The view holds the delegate by a plain pointer. One that is a Ref is kept alive during its own
  // call; for others the cast gives null and nothing is held.
  const RefPtr<Ref> keepDelegate(dynamic_cast<Ref*>(_delegate));
  _telling = true;
  _delegate->scrollViewDidScroll(this);
  _telling = false;
}

void ScrollView::add(Node* child, int z) {
  _container->add(child, z);
}

void ScrollView::remove(Node* child, bool cleanup) {
  _container->remove(child, cleanup);
}

void ScrollView::removeAll(bool cleanup) {
  _container->removeAll(cleanup);
}

Node* ScrollView::find(int tag) const {
  return _container->find(tag);
}

Node* ScrollView::find(const std::string& name) const {
  return _container->find(name);
}

void ScrollView::onEnter() {
  Layer::onEnter();
  // Leaving the scene drops a drag or bounce where it stands, so the offset may need to come back
  // into the range.
  settle();
}

void ScrollView::onExit() {
  forgetTouches();
  Layer::onExit();
}

void ScrollView::update(float seconds) {
  if (!advance(seconds)) stopUpdate();
}

void ScrollView::drawTree(Canvas& canvas) {
  drawClipped(canvas);
}

bool ScrollView::letsTouchThrough(Vec2 worldPoint) const {
  return covers(worldPoint);
}

bool ScrollView::touchBegan(Touch* touch) {
  hold(touch);
  // Needed from the first touch on, since the speed for the inertia is measured in update().
  startUpdate();
  return true;
}

void ScrollView::touchMoved(Touch* touch) {
  drag(touch);
}

void ScrollView::touchEnded(Touch* touch) {
  letGo(touch);
}

void ScrollView::touchCancelled(Touch* touch) {
  letGo(touch);
}
