/*
 * Lays rows of equal height out from top to bottom in a scrolling container and scrolls to a given
 * one. Positions are measured from the container's lower edge, so row numbers have to be turned
 * round in both directions.
 */
#include "game/stage/tabs/RowList.h"

#include <algorithm>
#include <cmath>

bool RowList::init(Size size, float rowHeight) {
  if (!ScrollView::init(size, Node::create())) return false;
  _rowHeight = rowHeight;
  setDirection(ScrollDirection::vertical);
  setBounces(false);
  return true;
}

void RowList::setRows(const std::vector<Node*>& rows) {
  // A copy, since removing rows changes the container's children during the loop.
  const Vector<Node*> former = container()->children();
  for (Node* row : former) {
    if (std::find(rows.begin(), rows.end(), row) == rows.end()) remove(row);
  }
  // Three rows of height 100 get the lower edges 200, 100 and 0.
  float y = _rowHeight * static_cast<float>(rows.size());
  setContainerSize({width(), y});
  for (Node* row : rows) {
    y -= _rowHeight;
    row->setPosition(0, y);
    // Rows that stay are merely moved, not added twice.
    if (!row->parent()) add(row);
  }
  scrollToRow(0);
}

void RowList::scrollToRow(int row) {
  stopScrolling();
  // The lowest offset shows the top of the list; each further row raises the content by one
  // height.
  setOffset({0, lowestOffset().y + _rowHeight * static_cast<float>(row)});
}

void RowList::show(const Node* partOfRow) {
  auto* list = partOfRow ? partOfRow->ancestor<RowList>() : nullptr;
  if (!list) return;
  const Node* row = partOfRow;
  while (row->parent() != list->container()) row = row->parent();
  const float fromTop = list->containerSize().height - row->position().y;
  // In a list of three rows of 100, the middle one lies at 100: 300 - 100 gives 200, so two
  // heights, and less 1 that is row 1. Rounding absorbs small errors of the division.
  list->scrollToRow(static_cast<int>(std::lround(fromTop / list->_rowHeight)) - 1);
}
