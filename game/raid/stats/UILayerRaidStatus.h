#pragma once

#include <functional>
#include <set>

#include "engine/scroll/TableView.h"
#include "game/raid/UILayerRaidParent.h"
#include "game/raid/records/InfoRaidTamrinStat.h"

// The lower half of the raid's window: the raid level, and the stats that its points raise.
class UILayerRaidStatus : public UILayerRaidParent, public TableViewDataSource {
 public:
  static UILayerRaidStatus* create(Size size) { return make<UILayerRaidStatus>(size); }
  bool init(Size size);
  void refreshUI() override;

  // Called after the raid level has risen, and when the server says that the raid is closed.
  void setCallbackLevelup(std::function<void()> levelledUp) { _levelledUp = std::move(levelledUp); }
  void setCallbackHide(std::function<void()> hide) { _hideRaid = std::move(hide); }

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_stats.size()); }
  Size tableCellSizeForIndex(TableView* table, int) override { return {table->width(), 95}; }
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiTop();
  void uiLevelButton(bool isReady);
  void uiStatButton(Node* row, int stat);

  void onClickTamrinLevelUp();
  void onClickStatLevelUp(int stat);
  void requestLevelup(int type);
  void callbackLevelup(bool succeeded, int code, int type);
  // The height counts from the tab's lower edge.
  void toast(const char* key, float y);

  Vector<InfoRaidTamrinStat*> _stats;
  // The stats that have risen since their rows were last drawn.
  std::set<int> _risen;
  std::function<void()> _levelledUp, _hideRaid;
  Node* _top = nullptr;
  Node* _levelLabel = nullptr;
  TableView* _table = nullptr;
};
