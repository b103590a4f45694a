/*
 * Moves table cells between a used and a free list, so that a cell which left the view can serve
 * another index. A cell that was taken out is in neither list until use() gets it.
 */
#include "engine/scroll/CellPool.h"

#include "engine/scroll/TableViewCell.h"

TableViewCell* CellPool::at(int index) const {
  for (TableViewCell* cell : _used) {
    if (cell->index() == index) return cell;
  }
  return nullptr;
}

void CellPool::use(TableViewCell* cell, int index, Vec2 position, Node* container) {
  cell->setIndex(index);
  cell->setAnchor(0, 0);
  cell->setPosition(position);
  _used.push(cell);
  container->add(cell, 0);
}

void CellPool::free(TableViewCell* cell) {
  // The free list takes hold first, so that leaving the other list and the container can't destroy
  // the cell.
  _free.push(cell);
  _used.remove(cell);
  cell->removeFromParent();
  cell->setIndex(-1);
}

TableViewCell* CellPool::takeFree() {
  TableViewCell* cell = _free.back();
  if (!cell) return nullptr;
  // Keeps the cell alive past the erase, until the caller has put it somewhere.
  cell->retain();
  cell->autorelease();
  _free.erase(_free.size() - 1);
  return cell;
}

TableViewCell* CellPool::takeEmpty() {
  TableViewCell* cell = takeFree();
  if (!cell) return TableViewCell::create();
  cell->removeAll();
  return cell;
}

// The cells that were freed first go first: with 3 used and 5 free, two are dropped.
void CellPool::trim() {
  while (_free.size() > _used.size()) _free.erase(0);
}
