#pragma once

#include <vector>

#include "engine/scroll/CellPool.h"
#include "engine/scroll/ScrollView.h"
#include "engine/scroll/TableViewCell.h"

class TovGridView;

// Where a grid gets its cells.
class TovGridViewDataSource {
 public:
  virtual ~TovGridViewDataSource() = default;
  virtual Size tableCellSizeForIndex(TovGridView* grid, int /*index*/) { return cellSizeForTable(grid); }
  virtual Size cellSizeForTable(TovGridView* grid) = 0;
  // Builds into a cell from takeEmptyCell.
  virtual TableViewCell* tableCellAtIndex(TovGridView* grid, int index) = 0;
  virtual int numberOfCellsInTableView(TovGridView* grid) = 0;
};

class TovGridViewDelegate : public ScrollViewDelegate {
 public:
  virtual void tableCellTouched(TovGridView*, TableViewCell*) {}
  // A finger came down on the cell; unhighlight follows when it lifts, leaves or scrolls.
  virtual void tableCellHighlight(TovGridView*, TableViewCell*) {}
  virtual void tableCellUnhighlight(TovGridView*, TableViewCell*) {}
  virtual void tableCellWillRecycle(TovGridView*, TableViewCell*) {}
};

// A scrolling grid that has only the cells in view. A vertical grid fills row after row, a horizontal one
// column after column, with `column` cells in each.
class TovGridView : public ScrollView {
 public:
  enum class VerticalFillOrder { TOP_DOWN = 0, BOTTOM_UP = 1 };

  static TovGridView* create();
  static TovGridView* create(TovGridViewDataSource* source, Size viewSize, int column,
                             Node* container = nullptr);
  bool init() override { return initWithViewSize({}, nullptr); }
  bool initWithViewSize(Size viewSize, Node* container);

  void setDataSource(TovGridViewDataSource* source) { _source = source; }
  void setDelegate(TovGridViewDelegate* delegate);
  // Counts from the next reload on.
  void setColumn(int column) { _column = std::max(1, column); }
  // A new grid is filled from the bottom up.
  void setVerticalFillOrder(VerticalFillOrder order);
  VerticalFillOrder getVerticalFillOrder() const { return _order; }

  // Builds the cells anew and goes back to the start.
  void reloadData();
  TableViewCell* cellAtIndex(int index) const { return _cells.at(index); }
  // For the data source: a cell to build into.
  TableViewCell* takeEmptyCell() { return _cells.takeEmpty(); }
  // One that left the view, with its old children; null when none is free.
  TableViewCell* dequeueCell() { return _cells.takeFree(); }

  // Fill all cells in view anew, or one.
  void updateCell();
  void updateCellAtIndex(int index);
  // After the source has got or lost an entry there.
  void insertCellAtIndex(int index);
  void removeCellAtIndex(int index);

 protected:
  bool touchBegan(Touch* touch) override;
  void touchMoved(Touch* touch) override;
  void touchEnded(Touch* touch) override;
  void touchCancelled(Touch* touch) override;
  void didScroll() override;

 private:
  bool isHorizontal() const { return direction() == ScrollDirection::horizontal; }
  int count() const { return static_cast<int>(_places.size()); }
  void updatePositions();
  // Where a cell lies in the container.
  Rect placeOf(int index) const;
  void shiftCells(int from, int by);
  void recycle(TableViewCell* cell);
  void unhighlight();

  TovGridViewDataSource* _source = nullptr;
  TovGridViewDelegate* _gridDelegate = nullptr;
  int _column = 1;
  VerticalFillOrder _order = VerticalFillOrder::BOTTOM_UP;
  std::vector<Rect> _places;  // as if filled from the bottom
  CellPool _cells;
  RefPtr<TableViewCell> _touched;
  bool _filling = false;
};
