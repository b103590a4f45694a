#pragma once

#include <vector>

#include "engine/scroll/TableView.h"
#include "game/race/records/InfoEventRaceRankReward.h"
#include "game/ui/popups/DelegatePopup.h"

// What the ranks of the horse race's season earn.
class PopupEventRaceRankRewardInfo : public DelegatePopup, public TableViewDataSource {
 public:
  static PopupEventRaceRankRewardInfo* create() { return make<PopupEventRaceRankRewardInfo>(); }
  bool init() override;

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_rows.size()); }
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void setLoadRankReward();
  void initUI();
  // A medal, or the band in words.
  Node* rankOf(const InfoEventRaceRankReward& row) const;

  std::vector<InfoEventRaceRankReward> _rows;
};
