#pragma once

#include "engine/scroll/TableView.h"
#include "game/spirits/SpiritPopup.h"

class InfoDrawRate;

// How likely a summon brings each grade, at the player's summoning level and at the others.
class PopupSpiritSummonDrawInfo : public SpiritPopup, public TableViewDataSource {
 public:
  PopupSpiritSummonDrawInfo();
  ~PopupSpiritSummonDrawInfo() override;
  static PopupSpiritSummonDrawInfo* create() { return make<PopupSpiritSummonDrawInfo>(); }
  bool init() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void loadData();
  // Null when the table has no such row.
  const InfoDrawRate* getInfoRate(int level) const;
  void uiTop();
  void uiMiddle();
  void uiBottom();
  void onClickLevel(bool isUp);

  Vector<InfoDrawRate*> _rates;
  // The level that is shown.
  int _level = 0;
  Node* _top = nullptr;
  TableView* _table = nullptr;
};
