/*
 * Places child widgets in a row or column, and draws a background behind them. Changes call
 * requestLayout, which only marks the layout; the work is done once, by the posted call, onEnter
 * or drawTree, whichever comes first. arranged chooses and orders the widgets, and lineUp gives
 * them their places.
 */
#include "engine/widgets/Layout.h"

#include "engine/app/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/nodes/NineSlice.h"

namespace {

// Puts a widget's bottom left corner to a place, whatever its anchor.
void place(Widget* widget, Vec2 corner) {
  const Vec2 anchor = widget->anchor();
  // With an anchor of 0.5, 0.5, a 40 by 20 widget whose corner belongs at 10, 30 gets the position
  // 30, 40.
  widget->setPosition(corner + Vec2(anchor.x * widget->width(), anchor.y * widget->height()));
}

}  // namespace

Layout::Layout() = default;

Layout::~Layout() = default;

Layout* Layout::create(Size size) {
  Layout* layout = make<Layout>();
  layout->setContentSize(size);
  return layout;
}

bool Layout::init() {
  if (!Widget::init()) return false;
  setAnchor(0, 0);
  return true;
}

// --- Arrangement --------------------------------------------------------------------------------

void Layout::setKind(Kind kind) {
  _kind = kind;
  requestLayout();
}

void Layout::requestLayout() {
  // The order matters: the mark is set even outside a running scene, where nothing is posted and
  // onEnter catches up. If it was already set, no second call is posted.
  if (_kind == Kind::none || std::exchange(_needsLayout, true) || !isRunning()) return;
  // Drawing would be enough for the eye, but touches ask for places too.
  Engine::post(whileAlive(this, [this] { layOutIfNeeded(); }));
}

void Layout::layOutIfNeeded() {
  if (_needsLayout) layOut();
}

void Layout::layOut() {
  // Cleared first, so a request made during the arrangement counts as a new one.
  _needsLayout = false;
  if (_kind == Kind::none) return;
  lineUp(arranged(), contentSize(), _kind == Kind::row, 0);
}

Vector<Widget*> Layout::arranged() const {
  Vector<Widget*> widgets;
  for (Node* child : children()) {
    auto* widget = dynamic_cast<Widget*>(child);
    // Hidden widgets take no room, and plain nodes keep their own positions.
    if (widget && widget->isVisible()) widgets.push(widget);
  }
  std::sort(widgets.begin(), widgets.end(),
            [](const Widget* left, const Widget* right) { return left->arrival() < right->arrival(); });
  return widgets;
}

// Coordinates rise from the bottom while at counts from the top or left. In a column 100 high,
// with margins of 5 and no gap, widgets 20 and 30 high get y = 75 and y = 35. Neighbouring margins
// add up.
void Layout::lineUp(const Vector<Widget*>& widgets, Size box, bool row, float gap) {
  float at = 0;
  for (Widget* widget : widgets) {
    const Margins& margins = widget->margins();
    if (row) {
      const float x = at + margins.left;
      place(widget, {x, box.height - margins.top - widget->height()});
      at = x + widget->width() + margins.right + gap;
    } else {
      const float top = at + margins.top;
      place(widget, {margins.left, box.height - top - widget->height()});
      at = top + widget->height() + margins.bottom + gap;
    }
  }
}

void Layout::add(Node* child, int z) {
  Widget::add(child, z);
  requestLayout();
}

void Layout::remove(Node* child, bool cleanup) {
  Widget::remove(child, cleanup);
  requestLayout();
}

void Layout::removeAll(bool cleanup) {
  Widget::removeAll(cleanup);
  requestLayout();
}

void Layout::setContentSize(const Size& size) {
  Widget::setContentSize(size);
  // Places are measured from the top edge, so a new height moves the children.
  requestLayout();
}

void Layout::onEnter() {
  Widget::onEnter();
  layOutIfNeeded();
}

// --- Looks --------------------------------------------------------------------------------------

void Layout::setBackground(const std::string& path, Rect middle) {
  _background = NineSlice::create(path, middle, contentSize());
}

void Layout::draw(Canvas& canvas) {
  if (_backgroundColor.a > 0) canvas.fill({{}, contentSize()}, _backgroundColor * canvas.color());
  if (!_background) return;
  if (_background->contentSize() != contentSize()) _background->setContentSize(contentSize());
  _background->draw(canvas);
}

void Layout::drawTree(Canvas& canvas) {
  if (!isVisible()) return;
  // Before the children are drawn, so that no frame shows them in outdated places.
  layOutIfNeeded();
  _clips ? drawClipped(canvas) : Widget::drawTree(canvas);
}

bool Layout::letsTouchThrough(Vec2 worldPoint) const {
  // A clipping layout lets through only points it covers, since children are not visible beyond
  // its edge.
  return !_clips || covers(worldPoint);
}
