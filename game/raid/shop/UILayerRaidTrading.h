/*
 * Declares the market tab, which serves as the data source of its own table. The owner calls
 * requestInfo when the tab is shown, and the answer leads to refreshUI, which renews the goods and
 * reloads the rows.
 */
#pragma once

#include "engine/nodes/ColorLayer.h"
#include "engine/scroll/TableView.h"
#include "game/raid/records/InfoRaidTradingMarketReward.h"

// The raid's market: the goods that the server offers, for dragon balls or coins.
class UILayerRaidTrading : public ColorLayer, public TableViewDataSource {
 public:
  static UILayerRaidTrading* create(Size size) { return make<UILayerRaidTrading>(size); }
  bool init(Size size);
  // Asks the server what is on offer.
  void requestInfo() { requestOffer(false); }

  int numberOfCellsInTableView(TableView*) override;
  Size tableCellSizeForIndex(TableView* table, int) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  using Good = InfoRaidTradingMarketReward;

  void refreshUI();
  void uiSeason();
  void uiShelves();
  void uiInfo();
  void uiRefreshBar();
  Node* goodBox(const Good& good);
  void uiSaleEnd(Node* box, const Good& good);

  void onClickBuyItem(int idx);
  void onClickRefresh();
  void requestOffer(bool isNew);
  void callbackInfo(bool succeeded, int code);
  void callbackBuyItem(bool succeeded, int code);

  // Copy of the manager's active goods that the table's row indices refer to. Renew it together
  // with a table reload, as refreshUI does.
  Vector<Good*> _goods;
  Node* _refreshBar = nullptr;
  TableView* _table = nullptr;
};
