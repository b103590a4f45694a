#pragma once

#include <functional>

#include "engine/scroll/TableView.h"

// The prizes of a draw, five to a row, uncovered one after the other. A long list scrolls along by itself.
class UIRevealGrid : public Node, public TableViewDataSource {
 public:
  static constexpr float boxSide = 100;
  // How rare a prize is.
  enum class Shine { NONE, GLOW, SPARKLE };
  struct Prize {
    Node* box;
    Shine shine;
  };
  // Builds the prize at a position of the list, each time that it comes into view.
  using Build = std::function<Prize(int position)>;

  static UIRevealGrid* create(Size size, size_t count, Build build) {
    return make<UIRevealGrid>(size, static_cast<int>(count), std::move(build));
  }
  bool init(Size size, int count, Build build);

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiPrize(TableView* table, Node* cell, int position);

  int _count = 0;
  Build _build;
  // Rows that are built after the last one was show at once.
  bool _isAllRevealed = false;
};
