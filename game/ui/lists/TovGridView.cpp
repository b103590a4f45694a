/*
 * Arranges the cells of a data source in a grid and fills the part in view with them.
 * updatePositions() works out a rectangle for each index and the size of the container;
 * didScroll() then recycles cells that have left the view and asks the source for those that came
 * into it. Source and column count must be set before the first reload, as the places depend on
 * both. A touch highlights one cell, _touched, and a tap reports it to the delegate.
 */
#include "game/ui/lists/TovGridView.h"

#include "engine/input/Touch.h"

TovGridView* TovGridView::create() {
  return make<TovGridView>();
}

TovGridView* TovGridView::create(TovGridViewDataSource* source, Size viewSize, int column, Node* container) {
  return makeWith<TovGridView>([&](TovGridView* grid) {
    if (!grid->initWithViewSize(viewSize, container)) return false;
    grid->setDataSource(source);
    grid->setColumn(column);
    grid->reloadData();
    return true;
  });
}

bool TovGridView::initWithViewSize(Size viewSize, Node* container) {
  if (!ScrollView::init(viewSize, container)) return false;
  setDirection(ScrollDirection::vertical);
  return true;
}

void TovGridView::setDelegate(TovGridViewDelegate* delegate) {
  ScrollView::setDelegate(delegate);
  // Kept a second time under its own type for the calls about cells.
  _gridDelegate = delegate;
}

void TovGridView::setVerticalFillOrder(VerticalFillOrder order) {
  // With no cells in use there is nothing to redo, since placeOf() reads the order whenever it is
  // called.
  if (std::exchange(_order, order) != order && !_cells.used().empty()) reloadData();
}

// --- Places -------------------------------------------------------------------------------------

void TovGridView::updatePositions() {
  _places.clear();
  Vec2 corner;
  Size size;
  const int cells = _source ? std::max(0, _source->numberOfCellsInTableView(this)) : 0;
  for (int i = 0; i < cells; ++i) {
    // size still belongs to the cell before i, so the last cell of a row decides how far the next
    // row moves on.
    if (i > 0 && i % _column == 0) {
      corner = isHorizontal() ? Vec2(corner.x + size.width, 0) : Vec2(0, corner.y + size.height);
    } else if (i > 0) {
      corner += isHorizontal() ? Vec2(0, size.height) : Vec2(size.width, 0);
    }
    size = _source->tableCellSizeForIndex(this, i);
    _places.emplace_back(corner, size);
  }
  const float length = isHorizontal() ? corner.x + size.width : corner.y + size.height;
  container()->setContentSize(isHorizontal() ? Size(length, height()) : Size(width(), length));
}

Rect TovGridView::placeOf(int index) const {
  Rect place = _places[index];
  // _places counts from the beginning of the grid, the container from its bottom: in a height of
  // 150, a first cell 50 high gets y = 100.
  if (_order == VerticalFillOrder::TOP_DOWN) place.y = containerSize().height - place.top();
  return place;
}

// --- Cells --------------------------------------------------------------------------------------

void TovGridView::reloadData() {
  const RefPtr<Ref> keep(this);
  stopScrolling();
  // A copy, because recycle() changes the list of used cells.
  const Vector<TableViewCell*> before = _cells.used();
  for (TableViewCell* cell : before) recycle(cell);
  updatePositions();
  // The scroll position is not kept: a horizontal grid returns to 0, a vertical one to
  // lowestOffset().
  moveContent(isHorizontal() ? Vec2() : lowestOffset());
}

void TovGridView::didScroll() {
  // Calls to the source and the delegate may move the content again; the flag keeps such a move
  // from starting a second fill inside the first.
  if (_filling || !_source) return;
  _filling = true;
  const Rect seen(Vec2() - offset(), contentSize());
  const auto isSeen = [&](int index) {
    return index < count() && !placeOf(index).intersection(seen).isEmpty();
  };
  const Vector<TableViewCell*> before = _cells.used();
  // Cells are freed before new ones are requested, so that the source can use them again; trim()
  // waits until that is over.
  for (TableViewCell* cell : before) {
    if (!isSeen(cell->index())) recycle(cell);
  }
  for (int i = 0; i < count(); ++i) {
    if (isSeen(i) && !cellAtIndex(i)) updateCellAtIndex(i);
  }
  _cells.trim();
  _filling = false;
}

void TovGridView::recycle(TableViewCell* cell) {
  // Ends the highlight while the cell is still in use, so _touched does not point to a freed one.
  if (_touched == cell) unhighlight();
  if (_gridDelegate) _gridDelegate->tableCellWillRecycle(this, cell);
  _cells.free(cell);
}

void TovGridView::updateCell() {
  const Vector<TableViewCell*> before = _cells.used();
  for (TableViewCell* cell : before) updateCellAtIndex(cell->index());
}

void TovGridView::updateCellAtIndex(int index) {
  if (!_source || index < 0 || index >= count()) return;
  if (TableViewCell* old = cellAtIndex(index)) recycle(old);
  TableViewCell* cell = _source->tableCellAtIndex(this, index);
  // A source that returns null leaves the place empty.
  if (cell) _cells.use(cell, index, placeOf(index).origin(), container());
}

void TovGridView::insertCellAtIndex(int index) {
  // Asks the source and not count(), which is still the old number here. The source must already
  // contain the new entry.
  if (!_source || index < 0 || index >= _source->numberOfCellsInTableView(this)) return;
  shiftCells(index, 1);
}

void TovGridView::removeCellAtIndex(int index) {
  TableViewCell* cell = cellAtIndex(index);
  if (!cell) return;
  recycle(cell);
  shiftCells(index, -1);
}

// After an insertion at 2, the cells 2 and 3 become 3 and 4, and index 2 is left without a cell
// for didScroll() to fill. A cell pushed past the end is not moved, as it has no place in _places.
void TovGridView::shiftCells(int from, int by) {
  updatePositions();
  for (TableViewCell* cell : _cells.used()) {
    if (cell->index() >= from) cell->setIndex(cell->index() + by);
    if (cell->index() < count()) cell->setPosition(placeOf(cell->index()).origin());
  }
  setOffset(offset());
}

// --- Touches ------------------------------------------------------------------------------------

bool TovGridView::touchBegan(Touch* touch) {
  ScrollView::touchBegan(touch);
  unhighlight();
  // A further finger highlights nothing, and the call above has already ended the highlight of the
  // first.
  if (fingerCount() != 1 || touch->isPressing()) return true;
  const Vec2 point = container()->toNode(touch->location());
  for (TableViewCell* cell : _cells.used()) {
    if (!placeOf(cell->index()).contains(point)) continue;
    _touched = cell;
    if (_gridDelegate) _gridDelegate->tableCellHighlight(this, cell);
    break;
  }
  return true;
}

void TovGridView::touchMoved(Touch* touch) {
  ScrollView::touchMoved(touch);
  // Scrolling also gives up the tap, since touchEnded() takes its cell from _touched.
  if (hasMoved()) unhighlight();
}

void TovGridView::touchEnded(Touch* touch) {
  const RefPtr<Ref> keep(this);
  const bool taps = !touch->isDrag() && letsTouchThrough(touch->location());
  // Read before unhighlight() clears _touched. The delegate hears of the tap last, when the scroll
  // view is done with the touch, as its answer may be to remove the grid.
  const RefPtr<TableViewCell> cell = taps ? _touched : nullptr;
  unhighlight();
  ScrollView::touchEnded(touch);
  if (!cell || !_gridDelegate) return;
  const RefPtr<Ref> keepDelegate(dynamic_cast<Ref*>(_gridDelegate));
  _gridDelegate->tableCellTouched(this, cell);
}

void TovGridView::touchCancelled(Touch* touch) {
  ScrollView::touchCancelled(touch);
  unhighlight();
}

void TovGridView::unhighlight() {
  // Cleared before the delegate is called, so a nested call finds nothing to do; the local pointer
  // holds the cell meanwhile.
  const RefPtr<TableViewCell> cell = std::exchange(_touched, nullptr);
  if (cell && _gridDelegate) _gridDelegate->tableCellUnhighlight(this, cell);
}
