#pragma once

#include <string>
#include <vector>

#include "engine/scroll/TableView.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;

// The limited draw: the time that it still runs, its bonus track, the best prizes that are left in the box,
// and the buttons that draw.
class PopupEventDrawLimit : public DelegatePopup, public TableViewDataSource {
 public:
  static PopupEventDrawLimit* create() { return make<PopupEventDrawLimit>(); }
  bool init() override;
  using DelegatePopup::init;
  void onEnter() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  // --- The screen (PopupEventDrawLimitViews.cpp)
  void initUi();
  void uiTop(Node* area);
  void uiDrawBonus();
  void uiCoinSources();
  void uiBonusReward();
  void uiItems(Node* area);
  void drawTop();
  void drawItems();
  // Shows the manager's state after a reply.
  void drawAll();

  // --- What the presses do (PopupEventDrawLimit.cpp)
  void onClickDraw(int count);
  void onClickBonus();
  // Opens the mailbox, where the gift of coins waits.
  void onClickMoveMission();
  // Leads to the daily missions, since no shop sells the coins. The analytics log the event.
  void onClickEarnCoins(const char* event);
  void requestDraw(int count);
  void callbackInfo(bool success, int code);
  void callbackDraw(bool success, int code, const std::string& reward);

  std::vector<EventDrawLimitManager::elementInfo> _limitedItems;
  Node* _bonusArea = nullptr;
  CText* _eventTime = nullptr;
  // When the box is filled again.
  Node* _refill = nullptr;
  CText* _resetTime = nullptr;
  TableView* _table = nullptr;
};
