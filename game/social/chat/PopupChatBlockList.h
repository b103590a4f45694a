/*
 * The popup is its own table's data source: count and cells are both answered from one copy of the
 * block list, redrawn after each unblocking.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/scroll/TableView.h"
#include "game/social/chat/PopupChatDialog.h"

// The blocked players, each with a button that unblocks him.
class PopupChatBlockList : public PopupChatDialog, public TableViewDataSource {
 public:
  static PopupChatBlockList* create() { return make<PopupChatBlockList>(); }
  bool init() override;

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_entries.size()); }
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void drawTable();
  void onClickUnBlock(const std::string& userId);

  // Entries as the manager joins them, id and nickname in one text; the manager's static helpers
  // split them.
  std::vector<std::string> _entries;
  TableView* _table = nullptr;
  Node* _noData = nullptr;
};
