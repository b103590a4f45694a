#pragma once

#include <functional>

#include "engine/nodes/ColorLayer.h"
#include "engine/scroll/TableView.h"
#include "game/missions/daily/E_MISSION_RESET_TYPE.h"

class InfoServerMission;
class MissionGauge;

// The page of the mission popup that lists the daily or the weekly missions. A row's button is named "GO_" or
// "CLAIM_" and the mission's number.
class LayerDailyMission : public ColorLayer, public TableViewDataSource {
 public:
  LayerDailyMission();
  ~LayerDailyMission() override;

  static LayerDailyMission* create(E_MISSION_RESET_TYPE type, Size size) {
    return make<LayerDailyMission>(type, size);
  }
  bool init(E_MISSION_RESET_TYPE type, Size size);

  // Redraws the popup, after a reward.
  void setCallbackRefresh(std::function<void()> callback) { _refresh = std::move(callback); }
  // Sends the counts to the server and shows its answer.
  void requestUpdate();

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void setServerMissionOder();
  void showAnswer(bool succeeded, int code);
  void addButton(Node* box, const InfoServerMission& mission);
  void followPlayTime(MissionGauge* gauge, const InfoServerMission* mission);

  void onClickComplete(const InfoServerMission* mission);
  void callbackComplete(bool succeeded, int code);

  E_MISSION_RESET_TYPE _type{};
  // The rows of the list, from its top.
  Vector<InfoServerMission*> _listed;
  TableView* _table = nullptr;
  bool _hasSentPlayTime = false;
  std::function<void()> _refresh;
};
