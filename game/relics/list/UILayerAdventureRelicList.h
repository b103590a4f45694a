#pragma once

#include "engine/scroll/TableView.h"
#include "game/adventure/screens/UILayerAdventureParent.h"
#include "game/core/DelegateRefresh.h"

class InfoAdventureRelic;

// The tab that lists the relics of one area, where spare copies raise their levels.
class UILayerAdventureRelicList : public UILayerAdventureParent,
                                  public TableViewDataSource,
                                  public DelegateRefresh {
 public:
  UILayerAdventureRelicList();
  ~UILayerAdventureRelicList() override;
  static UILayerAdventureRelicList* create(Size size) { return make<UILayerAdventureRelicList>(size); }
  bool init(Size size);

  void onEnter() override;
  void onExit() override;
  void refreshUI() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_relics.size()); }
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void setArea(int area);
  void uiTop();
  void uiAreaTab(Node* menu, int area);
  void uiTable();
  void uiBottom();

  void callbackInfo(bool succeeded, int code);
  void onClickTab(int area);
  void onClickCollection();
  void onClickRelicTotalSpec();
  void onClickGrind(int relic);
  void onClickLevelup(int relic);
  void callbackLevelUP(int relic, int code);
  void closeWithFailure(int code);

  // --- All relics of the area, one request after the other
  void onClickAllLevelUp();
  void startAllLevelUp();
  void requestAllLevelUp();
  void callbackAllLevelUp(bool succeeded, bool hasRisen);
  void endAllLevelUp();

  int _area = 0;
  Vector<InfoAdventureRelic*> _relics;
  // Whether that run is under way, and the place in the list that it has come to.
  bool _isLevellingAll = false;
  size_t _progress = 0;

  Node* _top = nullptr;
  Node* _bottom = nullptr;
  TableView* _table = nullptr;
};
