#pragma once

#include "engine/nodes/ColorLayer.h"
#include "engine/scroll/TableView.h"

// Base of the dressing room's tabs: a bar of buttons, and under it a list of rows of one height.
class UILayerCostumeParent : public ColorLayer, public TableViewDataSource {
 public:
  // Draws the rows anew from what the player has now.
  virtual void refreshList() { drawList(); }
  void setContentSize(const Size& size) override;

  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 protected:
  // The rows must be known by now: those in view are built at once.
  bool initList(Size size, float barHeight, float rowHeight);
  // Builds the row with that index, in that size.
  virtual Node* createRow(int index, Size size) = 0;
  // The list stays where the player has scrolled to.
  void drawList() { _table->reloadInPlace(); }

  Node* _bar = nullptr;

 private:
  TableView* _table = nullptr;
  float _rowHeight = 0;
};
