#pragma once

#include "engine/scroll/TableView.h"
#include "game/spirits/SpiritPopup.h"

// The contracts, which free the full strength of the higher grades one after the other.
class PopupSpiritContract : public SpiritPopup, public TableViewDataSource {
 public:
  static PopupSpiritContract* create() { return make<PopupSpiritContract>(); }
  bool init() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiTop();
  void uiButton(Node* row, int contract);
  void onClickContract(int contract);
  void callbackContract(bool succeeded, int code);

  TableView* _table = nullptr;
};
