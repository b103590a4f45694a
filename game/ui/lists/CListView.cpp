/*
 * Works out where each entry lies from the sizes its owner reports, and lets a small set of cells
 * stand in for those in view. updateCellPositions() has to run before updateContainerSize(), which
 * sizes the container from the positions and makes the first cells. When the container moves,
 * eventScrollView() finds the visible range by binary search and refills cells outside it. A
 * cell's tag is the index of its entry, and lookup and placement both rely on it.
 */
#include "game/ui/lists/CListView.h"

namespace {
constexpr int64_t fewestCells = 5;
}

CListView* CListView::create(DelegateListView* owner, Size size, ScrollDirection direction) {
  auto* list = make<CListView>(size, direction);
  if (!list) return nullptr;
  // The owner is set after init(), so the positions and the first cells have to wait until here.
  list->_owner = owner;
  list->updateCellPositions();
  list->updateContainerSize();
  return list;
}

bool CListView::init(Size size, ScrollDirection direction) {
  if (!ListBox::init(size, direction)) return false;
  setName("CListView");
  setItemModel([] {
    Layout* cell = Layout::create({10, 10});
    cell->setName("CListView::CELL");
    return cell;
  });
  onScroll([this](Ref* sender, ScrollEvent event) { eventScrollView(sender, event); });
  return true;
}

// --- Loading ------------------------------------------------------------------------------------

void CListView::reloadData() {
  // The owner's callbacks may let go of the list, so it is held until the end.
  const RefPtr<Ref> keep(this);
  stopScrolling();
  updateCellPositions();
  updateContainerSize();
  // updateContainerSize() has filled cells for the first entries alone; this fills those at the
  // current offset.
  eventScrollView(this, ScrollEvent::containerMoved);
}

// Three entries 40 high with a margin of 5 get the positions 0, 45 and 90, and the extra last one
// is 130, the end of the list.
void CListView::updateCellPositions() {
  if (!_owner) return;
  _count = std::max<int64_t>(0, _owner->listviewNumberOfCells(this));
  _positions.assign(_count + 1, {});
  _smallestExtent = 0;
  Vec2 end;
  for (int64_t i = 0; i < _count; ++i) {
    const Size size = _owner->listviewCellSize(this, static_cast<int>(i));
    float& reached = isHorizontal() ? end.x : end.y;
    if (i > 0) reached += itemMargin();
    _positions[i] = end;
    // In a horizontal list an entry is centred across the view.
    if (isHorizontal()) _positions[i].y = (height() - size.height) / 2;
    const float extent = isHorizontal() ? size.width : size.height;
    reached += extent;
    if (_smallestExtent == 0 || extent < _smallestExtent) _smallestExtent = extent;
  }
  _positions[_count] = end;
}

void CListView::updateContainerSize() {
  if (!_owner) return;
  // Blocks eventScrollView() while the cells are taken down and rebuilt. An empty list stays in
  // this state.
  _ready = false;
  removeAll();
  const Vec2 end = _positions[_count];
  setInnerSize(isHorizontal() ? Size(end.x, height()) : Size(width(), end.y));
  if (_count == 0) return;

  int64_t cells = fewestCells;
  const float extent = isHorizontal() ? width() : height();
  // Twice as many cells as fit at the smallest extent: a view of 400 with entries of 50 gets 16,
  // while one of 100 would get 4 and is raised to 5.
  if (_smallestExtent > 0) cells = std::max(cells, static_cast<int64_t>(extent / _smallestExtent * 2));
  for (int64_t i = 0; i < std::min(cells, _count); ++i) fill(pushDefaultItem(), i);
  _ready = true;
}

// Size and tag must be set before place(), which reads both. Emptying the cell removes what it
// showed for its former entry.
void CListView::fill(Widget* cell, int64_t index) {
  const int entry = static_cast<int>(index);
  cell->setContentSize(_owner->listviewCellSize(this, entry));
  cell->setTag(entry);
  cell->setZ(entry);
  cell->removeAll();
  place(cell);
  _owner->listviewCell(this, dynamic_cast<Layout*>(cell), entry);
}

void CListView::place(Widget* cell) const {
  cell->setPosition(calculateItemPositionWithAnchor(cell->tag(), cell->contentSize(), cell->anchor()));
}

// Places cells by their tags, since after some refilling their order in items() no longer follows
// the entries.
void CListView::layOut() {
  for (Widget* cell : items()) place(cell);
}

// --- Scrolling ----------------------------------------------------------------------------------

void CListView::eventScrollView(Ref* sender, ScrollEvent event) {
  if (sender != this || _count == 0 || !_ready) return;
  const RefPtr<Ref> keep(this);
  const RefPtr<Ref> keepOwner(dynamic_cast<Ref*>(_owner));
  _owner->listviewScrollView(this, event);
  // The owner may have reloaded during its callback, so the state is checked again.
  if (event != ScrollEvent::containerMoved || !_ready) return;

  // The bottom left corner of the view in the container. With a container 1000 high, a view of 400
  // and an inner position of -600 it is 600, so the first entry is looked up at 1000 and the last
  // at 600.
  const Vec2 start = Vec2() - innerPosition();
  int64_t first = indexFromOffset(isHorizontal() ? start : start + Vec2(0, height()));
  int64_t last = indexFromOffset(isHorizontal() ? start + Vec2(width(), 0) : start);
  // The search gives -1 for a point past the end of the list, which here stands for the last
  // entry.
  if (first < 0) first = _count - 1;
  if (last < 0) last = _count - 1;
  // An owner that reloads while a cell is filled changes the count.
  for (int64_t i = first; i <= last && i < _count; ++i) {
    if (!getItemsTag(i)) fill(cellOutside(first, last), i);
  }
}

Widget* CListView::getItemsTag(int64_t index) const {
  for (Widget* cell : items()) {
    if (cell->tag() == index) return cell;
  }
  return nullptr;
}

// A new cell is made only if every present one shows an entry from first to last.
Widget* CListView::cellOutside(int64_t first, int64_t last) {
  for (Widget* cell : items()) {
    if (cell->tag() < first || cell->tag() > last) return cell;
  }
  return pushDefaultItem();
}

// --- Places -------------------------------------------------------------------------------------

int64_t CListView::indexFromOffset(Vec2 point) const {
  if (!isHorizontal()) point.y = innerSize().height - point.y;
  const int64_t index = indexFromOffsetSecond(point);
  // In an empty list the search returns 0, and this turns it into -1.
  return index < _count ? index : -1;
}

// An entry reaches up to the start of the next, so a margin belongs to the entry before it. With
// positions 0, 45, 90 and 130 the value 42 gives 0 and 200 gives -1. On a shared edge the entry
// tested first wins.
int64_t CListView::indexFromOffsetSecond(Vec2 position) const {
  const float value = along(position);
  int64_t low = 0, high = _count - 1;
  while (high >= low) {
    const int64_t middle = low + (high - low) / 2;
    if (value < along(_positions[middle])) {
      high = middle - 1;
    } else if (value > along(_positions[middle + 1])) {
      low = middle + 1;
    } else {
      return middle;
    }
  }
  return low == 0 ? 0 : -1;
}

Vec2 CListView::offsetFromIndexSecond(int64_t index) const {
  // _count itself is allowed and gives the end of the list.
  return index >= 0 && index <= _count && !_positions.empty() ? _positions[index] : Vec2();
}

Vec2 CListView::offsetFromIndex(int64_t index) {
  if (!_owner || index < 0 || index >= _count) return {};
  return calculateItemPositionWithAnchor(index, _owner->listviewCellSize(this, static_cast<int>(index)), {});
}

// Turns a distance from the top into a height above the bottom: in a container 130 high, an entry
// of 40 at position 0 has its lower edge at 90 and its middle at 110.
Vec2 CListView::calculateItemPositionWithAnchor(int64_t index, Size size, Vec2 anchor) const {
  const Vec2 position = offsetFromIndexSecond(index);
  return {position.x + size.width * anchor.x,
          innerSize().height - position.y - size.height + size.height * anchor.y};
}

Vec2 CListView::calculateItemDestination(int64_t index, Size size, Vec2 anchorInView,
                                         Vec2 anchorInItem) const {
  return Vec2(width() * anchorInView.x, height() * anchorInView.y) -
         calculateItemPositionWithAnchor(index, size, anchorInItem);
}

Vec2 CListView::destination(int64_t index, Vec2 anchorInView, Vec2 anchorInItem) {
  // The range is valid only with at least one entry, which both callers check.
  index = std::clamp<int64_t>(index, 0, _count - 1);
  const Size size = _owner->listviewCellSize(this, static_cast<int>(index));
  const Vec2 position = calculateItemDestination(index, size, anchorInView, anchorInItem);
  // Takes back the part that would pull the container past its ends.
  return position - outOfBoundary(position);
}

void CListView::jumpToItem(int64_t index, Vec2 anchorInView, Vec2 anchorInItem) {
  if (_count > 0) setInnerPosition(destination(index, anchorInView, anchorInItem));
}

void CListView::scrollToItem(int64_t index, Vec2 anchorInView, Vec2 anchorInItem, float seconds) {
  if (_count > 0) scrollTo(destination(index, anchorInView, anchorInItem), seconds);
}
