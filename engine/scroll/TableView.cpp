/*
 * Shows a long list while holding cells only for the rows in view. reload asks the source for the
 * count and sizes, and measure turns them into _ends, the running sums that later position lookups
 * read. didScroll calls fill, which frees cells that left the view and has the source build those
 * that came in. Distances run from row 0's beginning; viewStart and cellRect translate them for
 * horizontal, bottom-up and top-down lists.
 */
#include "engine/scroll/TableView.h"

#include "engine/app/Engine.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"

TableView::TableView() = default;

TableView::~TableView() = default;

TableView* TableView::create(TableViewDataSource* source, Size viewSize, ScrollDirection direction,
                             bool fromTop) {
  return make<TableView>(source, viewSize, direction, fromTop);
}

bool TableView::init() {
  // Without a source reload returns at once, so rows come only after setDataSource and another
  // reload.
  return init(nullptr, {}, ScrollDirection::vertical, false);
}

bool TableView::init(TableViewDataSource* source, Size viewSize, ScrollDirection direction, bool fromTop) {
  if (!ScrollView::init(viewSize, nullptr)) return false;
  // The base's version, because the override may reload by itself. _fromTop and _source must both
  // be set before the one load below.
  ScrollView::setDirection(direction);
  _fromTop = fromTop;
  _source = source;
  reload();
  return true;
}

void TableView::setDirection(ScrollDirection direction) {
  if (direction == this->direction()) return;
  ScrollView::setDirection(direction);
  reload();
}

void TableView::setDelegate(TableViewDelegate* delegate) {
  ScrollView::setDelegate(delegate);
  _tableDelegate = delegate;
}

// --- Rows ---------------------------------------------------------------------------------------

void TableView::reload() {
  if (!_source) return;
  if (_filling) {
    // A row's builder asked for it. The rows of this load are finished first.
    if (!std::exchange(_reloadAgain, true)) {
      // _reloadAgain lets several requests during one fill share a single posted reload. It is
      // cleared before that reload runs, so a new request can be posted again.
      Engine::post(whileAlive(this, [this] {
        _reloadAgain = false;
        reload();
      }));
    }
    return;
  }
  const RefPtr<Ref> keep(this);
  while (!_cells.used().empty()) _cells.free(_cells.used().back());
  stopScrolling();
  // Must be read before measure replaces _ends.
  const int rows = count();
  measure();
  // The next row may have come under the mouse.
  if (count() < rows) Input::takeDoubleClick();
  const float length = _ends.empty() ? 0 : _ends.back();
  container()->setContentSize(isHorizontal() ? Size(length, height()) : Size(width(), length));
  moveContent(_fromTop && !isHorizontal() ? lowestOffset() : Vec2());
}

void TableView::reloadInPlace() {
  const float start = viewStart();
  reload();
  // The reload went back to row 0, so way is the distance still to go. With 120 before and 0 now,
  // a bottom-up list lowers its offset by 120, while a top-down one raises it. A reload put off by
  // fill leaves way at 0.
  const float way = start - viewStart();
  setOffset(offset() + (isHorizontal() ? Vec2(-way, 0) : Vec2(0, _fromTop ? way : -way)));
}

void TableView::measure() {
  // A negative count is taken as an empty list. Row lengths of 40, 60 and 50 give _ends of 40, 100
  // and 150.
  _ends.assign(std::max(0, _source->numberOfCellsInTableView(this)), 0);
  float end = 0;
  for (int i = 0; i < count(); ++i) {
    const Size size = _source->tableCellSizeForIndex(this, i);
    end += isHorizontal() ? size.width : size.height;
    _ends[i] = end;
  }
}

// Rows filled from the bottom stand on the view's lower edge also when they leave room above them.
Rect TableView::contentRange() const {
  Rect range = ScrollView::contentRange();
  if (!_fromTop) range.y = std::min(0.0f, range.y);
  return range;
}

// Needs an index below count(). With ends of 40, 100 and 150, row 1 lies at y = 40 from the
// bottom, or at 150 - 100 = 50 when filled from the top.
Rect TableView::cellRect(int index) const {
  const float start = index > 0 ? _ends[index - 1] : 0;
  const float length = _ends[index] - start;
  if (isHorizontal()) return {start, 0, length, height()};
  return {0, _fromTop ? _ends.back() - _ends[index] : start, width(), length};
}

float TableView::viewStart() const {
  // Content moves against the view: an offset of -30 means that the view begins 30 into the list.
  if (isHorizontal()) return -offset().x;
  return _fromTop ? offset().y + containerSize().height - height() : -offset().y;
}

int TableView::indexAt(float distance) const {
  // The first row whose end lies beyond the distance. With ends of 40 and 100, a distance of 40
  // gives row 1; a negative one gives row 0, and 100 or more gives count(), which is no row.
  const auto found = std::upper_bound(_ends.begin(), _ends.end(), distance);
  return static_cast<int>(found - _ends.begin());
}

void TableView::fill() {
  // Building a row may scroll the table and lead back here. Together with the put-off reload this
  // keeps _ends unchanged while the loops below use it.
  if (_filling || !_source) return;
  _filling = true;
  const RefPtr<Ref> keep(this);
  // Holds the source during the callbacks if it is reference-counted; for any other source the
  // cast gives null.
  const RefPtr<Ref> keepSource(dynamic_cast<Ref*>(_source));
  const float start = viewStart();
  const float end = start + (isHorizontal() ? width() : height());
  const int first = indexAt(start);
  // A row that only touches the view's end is not seen.
  const int last = static_cast<int>(std::lower_bound(_ends.begin(), _ends.end(), end) - _ends.begin());
  // A copy, since free changes the list of used cells.
  const Vector<TableViewCell*> before = _cells.used();
  for (TableViewCell* cell : before) {
    if (cell->index() < first || cell->index() > last) _cells.free(cell);
  }
  // last equals count() when the view reaches past the final row, hence the second bound.
  for (int i = first; i <= last && i < count(); ++i) {
    if (cellAt(i)) continue;
    TableViewCell* cell = _source->tableCellAtIndex(this, i);
    // A null from the source leaves the row out, and a later fill asks for it again.
    if (cell) _cells.use(cell, i, cellRect(i).origin(), container());
  }
  _cells.trim();
  _filling = false;
}

// --- Touches ------------------------------------------------------------------------------------

bool TableView::touchBegan(Touch* touch) {
  ScrollView::touchBegan(touch);
  // -1 stands for no row. A second finger or a touch that is pressing something gives up the row.
  _touched = fingerCount() == 1 && !touch->isPressing() ? indexAt(touch) : -1;
  return true;
}

int TableView::indexAt(Touch* touch) const {
  const Vec2 point = toNode(touch->location());
  if (isHorizontal()) return indexAt(viewStart() + point.x);
  // A touch's y counts from the view's bottom, but a top-down list measures from its top: in a
  // view 100 high, y = 30 is 70 into it.
  return indexAt(viewStart() + (_fromTop ? height() - point.y : point.y));
}

void TableView::touchMoved(Touch* touch) {
  ScrollView::touchMoved(touch);
  // Once the content has moved, the row stays given up even if the finger returns.
  if (hasMoved()) _touched = -1;
}

void TableView::touchEnded(Touch* touch) {
  ScrollView::touchEnded(touch);
  // Held by reference, because the delegate may reload the table and free this cell while it is
  // still using it.
  const RefPtr<TableViewCell> cell = touch->isDrag() ? nullptr : cellAt(_touched);
  _touched = -1;
  if (!cell || !_tableDelegate) return;
  const RefPtr<Ref> keep(dynamic_cast<Ref*>(_tableDelegate));
  _tableDelegate->tableCellTouched(this, cell);
}

void TableView::touchCancelled(Touch* touch) {
  ScrollView::touchCancelled(touch);
  _touched = -1;
}
