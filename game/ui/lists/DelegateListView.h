#pragma once

#include <cstdint>

#include "engine/scroll/ScrollBox.h"

class CListView;

// Where a CListView gets its entries. The owner outlives its list.
class DelegateListView {
 public:
  virtual ~DelegateListView() = default;
  virtual void listviewScrollView(CListView* /*view*/, ScrollBox::ScrollEvent /*event*/) {}
  virtual Size listviewCellSize(CListView* view, int index) = 0;
  // Builds an entry into an empty cell of its size.
  virtual void listviewCell(CListView* view, Layout* cell, int index) = 0;
  virtual int64_t listviewNumberOfCells(CListView* view) = 0;
};
