#pragma once

#include <vector>

#include "engine/nodes/ColorLayer.h"
#include "engine/scroll/TableView.h"

// What the book's three pages share: a grid of numbered entries, of which the selected one is shown above.
class LayerDexPage : public ColorLayer, public TableViewDataSource {
 public:
  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int row) override;
  TableViewCell* tableCellAtIndex(TableView* table, int row) override;

 protected:
  bool initPage(Size size);
  // An empty area for the selected entry, which lies over the rest of the page.
  Node* addTop(float areaWidth);
  // An empty area for the collection's bonus, and the grid between it and the top.
  Node* addBottomAndList();
  // The grid begins empty.
  void uiList(float bottom, float listHeight);

  // These keep the place that the player has scrolled to.
  void setEntries(std::vector<int> numbers);
  void setEntries(int first, int last);
  void drawList();

  // Shows the selected entry anew.
  virtual void drawInfo() = 0;
  // Of dex::entrySize; null leaves its place empty.
  virtual Node* createEntry(int number) = 0;

  int _selected = 1;

 private:
  void onClickEntry(int number);

  std::vector<int> _entries;
  TableView* _table = nullptr;
};
