/*
 * Declares a popup that is at once the data source of a table, answering for the number, size and
 * content of its rows, and that keeps its prizes by value in a vector of its own.
 */
#pragma once

#include <vector>

#include "engine/scroll/TableView.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/ui/popups/DelegatePopup.h"

// Lists all prizes of the limited draw with their chances.
class PopupEventDrawLimitInfo : public DelegatePopup, public TableViewDataSource {
 public:
  static PopupEventDrawLimitInfo* create() { return make<PopupEventDrawLimitInfo>(); }
  bool init() override;
  using DelegatePopup::init;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void initUi();

  std::vector<EventDrawLimitManager::elementInfo> _items;
};
