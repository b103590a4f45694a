#pragma once

#include <vector>

#include "engine/scroll/CellPool.h"
#include "engine/scroll/ScrollView.h"
#include "engine/scroll/TableViewCell.h"

class TableView;

class TableViewDataSource {
 public:
  virtual ~TableViewDataSource() = default;
  virtual int numberOfCellsInTableView(TableView* table) = 0;
  virtual Size tableCellSizeForIndex(TableView* table, int index) = 0;
  virtual TableViewCell* tableCellAtIndex(TableView* table, int index) = 0;
};

class TableViewDelegate : public ScrollViewDelegate {
 public:
  // A row was touched; a press on a button in the row doesn't count.
  virtual void tableCellTouched(TableView*, TableViewCell*) {}
};

// A list that builds rows only as they come into view. After a load it stands at row 0's end.
class TableView : public ScrollView {
 public:
  TableView();
  ~TableView() override;

  // The rows that are visible are built inside create. Row 0 stands lowest, unless the table is filled from
  // the top.
  static TableView* create(TableViewDataSource* source, Size viewSize,
                           ScrollDirection direction = ScrollDirection::vertical, bool fromTop = false);
  bool init() override;
  virtual bool init(TableViewDataSource* source, Size viewSize, ScrollDirection direction, bool fromTop);

  void setDirection(ScrollDirection direction) override;
  void setDataSource(TableViewDataSource* source) { _source = source; }
  void setDelegate(TableViewDelegate* delegate);

  // Sizes, count and rows anew; may be called from a row's own button.
  void reload();
  // The same, and the view stays as far from row 0's beginning as it was, if the list is long enough.
  void reloadInPlace();
  // For the data source: a row to build into.
  TableViewCell* takeEmptyCell() { return _cells.takeEmpty(); }
  // Null while the row is out of view.
  TableViewCell* cellAt(int index) const { return _cells.at(index); }

 protected:
  bool touchBegan(Touch* touch) override;
  void touchMoved(Touch* touch) override;
  void touchEnded(Touch* touch) override;
  void touchCancelled(Touch* touch) override;
  void didScroll() override { fill(); }
  Rect contentRange() const override;

 private:
  bool isHorizontal() const { return direction() == ScrollDirection::horizontal; }
  int count() const { return static_cast<int>(_ends.size()); }
  void measure();
  Rect cellRect(int index) const;
  // How far from row 0's beginning the view begins.
  float viewStart() const;
  int indexAt(float distance) const;
  int indexAt(Touch* touch) const;
  void fill();

  TableViewDataSource* _source = nullptr;
  TableViewDelegate* _tableDelegate = nullptr;
  std::vector<float> _ends;  // of the rows, measured from row 0's beginning
  CellPool _cells;
  int _touched = -1;
  bool _fromTop = false;
  bool _filling = false;
  bool _reloadAgain = false;
};
