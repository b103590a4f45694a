#pragma once

#include <functional>

#include "engine/nodes/ColorLayer.h"
#include "engine/scroll/TableView.h"

class InfoSpecialMission;

// The special missions' page of the mission popup: the open step with its button, and below it a list of the
// steps to come and those that are rewarded.
class LayerSpecialMission : public ColorLayer, public TableViewDataSource {
 public:
  LayerSpecialMission();
  ~LayerSpecialMission() override;

  static LayerSpecialMission* create(Size size) { return make<LayerSpecialMission>(size); }
  bool init(Size size);

  // Redraws the popup, after a reward.
  void setCallbackRefresh(std::function<void()> callback) { _refresh = std::move(callback); }

  // Shows the chain as it stands now.
  void uiReload();

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void setMissionOder();
  void uiTop();
  void callbackComplete();

  // The rows of the list, from its top.
  Vector<InfoSpecialMission*> _listed;
  Node* _top = nullptr;
  TableView* _table = nullptr;
  std::function<void()> _refresh;
};
