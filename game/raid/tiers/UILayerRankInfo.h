#pragma once

#include <vector>

#include "engine/nodes/ColorLayer.h"
#include "engine/scroll/TableView.h"
#include "game/raid/tiers/InfoRaidTierInfo.h"

// A list of the raid's rank rewards, in which those stand out that the player would earn now.
class UILayerRankInfo : public ColorLayer, public TableViewDataSource {
 public:
  using Rows = std::vector<InfoRaidTierInfo>;

  static UILayerRankInfo* create(Size size, const Rows& rows) { return make<UILayerRankInfo>(size, rows); }
  bool init(Size size, const Rows& rows);

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_rows.size()); }
  Size tableCellSizeForIndex(TableView* table, int) override { return {table->width(), rowHeight}; }
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  static constexpr float rowHeight = 70;
  static void uiBadge(Node* cell, const InfoBadge& badge, bool isEarned);

  Rows _rows;
};
