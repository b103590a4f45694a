#pragma once

#include <vector>

#include "engine/scroll/ScrollView.h"

// A growth list: rows of one height, all of which live at once, since they keep working while out of sight.
class RowList : public ScrollView {
 public:
  static RowList* create(Size size, float rowHeight) { return make<RowList>(size, rowHeight); }
  bool init(Size size, float rowHeight);
  using ScrollView::init;

  // Shows these rows, the first one on top, and scrolls there. Former rows that are not among them go.
  void setRows(const std::vector<Node*>& rows);
  // Brings a row to the top of the view, as far as the list's ends allow. The first one is 0.
  void scrollToRow(int row);
  // The same for the row that this node is part of, in the list around it. Null does nothing.
  static void show(const Node* partOfRow);

 private:
  float _rowHeight = 0;
};
