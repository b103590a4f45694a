#pragma once

#include <functional>

#include "engine/scroll/TableView.h"
#include "game/adventure/screens/GuildPopup.h"

class InfoAdventureRelicCollect;

// Lists the collections of relics, and hands out the rewards of those that are complete.
class PopupAdventureRelicCollect : public GuildPopup, public TableViewDataSource {
 public:
  PopupAdventureRelicCollect();
  ~PopupAdventureRelicCollect() override;
  static PopupAdventureRelicCollect* create() { return make<PopupAdventureRelicCollect>(); }
  bool init() override;
  void onEnter() override;

  // Redraws the opener in the tutorial, when the guild is not to be told.
  void setCallbackRefresh(std::function<void()> callback) { _refreshOpener = std::move(callback); }

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_collections.size()); }
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void reloadList();
  void uiTop();
  void uiState(Node* row, const InfoAdventureRelicCollect& collection);
  void callbackInit(bool succeeded, int code);
  void onClickCollect(int collection);
  void callbackCollect(bool succeeded, int code);

  Vector<InfoAdventureRelicCollect*> _collections;
  std::function<void()> _refreshOpener;
  Node* _top = nullptr;
  TableView* _table = nullptr;
};
