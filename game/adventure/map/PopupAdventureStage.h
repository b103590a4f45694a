#pragma once

#include <functional>

#include "engine/scroll/TableView.h"
#include "game/adventure/screens/GuildPopup.h"

class Button;
class InfoAdventureMap;
class InfoAdventureStage;

// Lists the stages of an area, and sends a party to one of them.
class PopupAdventureStage : public GuildPopup, public TableViewDataSource {
 public:
  PopupAdventureStage();
  ~PopupAdventureStage() override;

  // For one of the guild's parties by its number, or for a friend's by the number of the friend.
  static PopupAdventureStage* create(int adventureID, int area, bool isFriend) {
    return make<PopupAdventureStage>(adventureID, area, isFriend);
  }
  bool init(int adventureID, int area, bool isFriend);

  // Tells which level of the office's map a locked place asks for, and leads to its upgrade.
  static void offerBetterMap(Node* screen, int level, std::function<void()> onUpgrade);

  // Runs when the server has answered, whether the party has left or not.
  void setCallbackHide(std::function<void()> callback) { _onHide = std::move(callback); }
  // Runs when an upgrade may have opened stages.
  void setCallbackRefresh(std::function<void()> callback) { _onRefresh = std::move(callback); }

  void refresh(E_REFRESH topic, const ValueMap& values) override;
  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiTop();
  void redraw();
  Button* makeButton(const InfoAdventureStage& stage);
  // The tutorial's stage 0 is listed only until the first party has left.
  int firstStage() const;
  // By how many percent the party's runs are shorter.
  double timeDecrease() const;

  void onClickTab(int area);
  void onClickRunning(int stageIdx);
  void onClickClose() override;
  void callbackRunning(bool succeeded, int code);
  void callbackRefresh();

  int _adventureID = 0;
  bool _isFriend = false;
  RefPtr<InfoAdventureMap> _area;
  std::function<void()> _onHide;
  std::function<void()> _onRefresh;
  Node* _tabs = nullptr;
  TableView* _table = nullptr;
};
