#pragma once

#include "engine/scroll/TableView.h"
#include "game/adventure/screens/GuildPopup.h"

class InfoDrawRate;

// How likely a craft makes a relic of each grade: by craft level for the areas' cores, and for the mystic
// one.
class PopupAdventureRelicCraftRateInfo : public GuildPopup, public TableViewDataSource {
 public:
  PopupAdventureRelicCraftRateInfo();
  ~PopupAdventureRelicCraftRateInfo() override;
  static PopupAdventureRelicCraftRateInfo* create() { return make<PopupAdventureRelicCraftRateInfo>(); }
  bool init() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void loadData();
  // Null when the table has no such row.
  const InfoDrawRate* getInfoRate(int type, int level) const;
  int getAreaCoreMaxLv() const;

  void showRates(int type, int level);
  void uiTab();
  void uiCashCore();
  void uiAreaCore();
  void onClickTab(int type);
  void onClickLevel(int step);

  Vector<InfoDrawRate*> _rates;
  // The row that is shown. Its type is the number of a core; that of the first area stands for all areas.
  int _type = 0;
  int _level = 0;
  Node* _tabs = nullptr;
  Node* _info = nullptr;
  TableView* _table = nullptr;
};
