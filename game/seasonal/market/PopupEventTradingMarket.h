/*
 * Joins a popup with the data source of its own table. The screen is built once and afterwards
 * refilled from the market manager's list, on opening and after each successful answer.
 */
#pragma once

#include "engine/base/Vector.h"
#include "engine/scroll/TableView.h"
#include "game/seasonal/market/InfoEventTradingItem.h"
#include "game/ui/popups/DelegatePopup.h"

// The market where event coins are exchanged. An offer's button is named "OFFER_" and its number.
class PopupEventTradingMarket : public DelegatePopup, public TableViewDataSource {
 public:
  static PopupEventTradingMarket* create() { return make<PopupEventTradingMarket>(); }
  bool init() override;
  using DelegatePopup::init;
  void onEnter() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  // --- The screen (PopupEventTradingMarketViews.cpp)
  void initUI();
  void uiTop();
  void uiCurrency();
  void uiMiddle(Node* area);
  void uiBottom();
  void uiRefresh();
  Node* offerButton(const InfoEventTradingItem& offer);

  // --- Buying (PopupEventTradingMarket.cpp)
  void onClickBuyItem(int idx);
  void callbackInfo(bool success, int code);

  // The sorted list of the last uiRefresh; table cells find their offers by position in it, so it
  // changes only together with a reload.
  Vector<InfoEventTradingItem*> _offers;
  // These areas are made once and stay; each refresh empties and refills them.
  Node* _topArea = nullptr;
  Node* _currencyArea = nullptr;
  Node* _bottomArea = nullptr;
  TableView* _table = nullptr;
};
