#pragma once

#include <functional>

#include "engine/scroll/TableView.h"
#include "game/growth/InfoQuest.h"
#include "game/ui/popups/DelegatePopup.h"

// The missions of the raid's season, each with its reward and the second one that the season's ticket brings.
class PopupRaidMission : public DelegatePopup, public TableViewDataSource {
 public:
  static PopupRaidMission* create() { return make<PopupRaidMission>(); }
  bool init() override;
  // Called when the server says that the raid is closed.
  void setCallbackHide(std::function<void()> hide) { _hideRaid = std::move(hide); }

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_missions.size()); }
  Size tableCellSizeForIndex(TableView* table, int) override { return {table->width(), 105}; }
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiContents();
  void uiTop(Node* area);
  void uiTicket(Node* box);
  void uiMission(Node* area);
  void uiBottom();
  Node* missionPlate(const ModelInfo::InfoQuest& mission);
  // The rewards of all missions, summed by item.
  Vector<InfoItems*> totalReward() const;
  void callbackComplete(bool succeeded, int code);

  Vector<ModelInfo::InfoQuest*> _missions;
  std::function<void()> _hideRaid;
  TableView* _table = nullptr;
  // All below the title; a new season draws it anew.
  Node* _content = nullptr;
  Node* _bottom = nullptr;
};
