/*
 * Puts a bar at the top and a scrolling table under it, and fills the table's cells with the rows
 * that createRow builds. initList must succeed before drawList may run, as that uses the table
 * unchecked. A resize before then reaches the layer alone.
 */
#include "game/costumes/tabs/UILayerCostumeParent.h"

#include "game/ui/Ui.h"

bool UILayerCostumeParent::initList(Size size, float barHeight, float rowHeight) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  _rowHeight = rowHeight;
  _bar = ui::put(this, ui::group({size.width, barHeight}), {0, size.height}, {0, 1});
  const Size view(size.width, size.height - barHeight);
  _table = ui::put(this, TableView::create(this, view, ScrollDirection::vertical, true), {0, 0});
  return true;
}

void UILayerCostumeParent::setContentSize(const Size& size) {
  // Measured before the base class takes the new size, or the gain would be lost.
  const float gain = size.height - height();
  ColorLayer::setContentSize(size);
  if (!_table) return;
  _bar->setY(size.height);
  // The row at the top stays there.
  const Vec2 offset = _table->offset() + Vec2(0, gain);
  _table->setViewSize({size.width, size.height - _bar->height()});
  _table->setOffset(offset);
}

Size UILayerCostumeParent::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), _rowHeight};
}

TableViewCell* UILayerCostumeParent::tableCellAtIndex(TableView* table, int index) {
  constexpr float margin = 5;
  TableViewCell* cell = table->takeEmptyCell();
  // In a table 600 wide, rows 150 high get 590 by 140.
  Node* row = createRow(index, {table->width() - 2 * margin, _rowHeight - 2 * margin});
  ui::put(cell, row, {margin, margin}, {0, 0});
  return cell;
}
