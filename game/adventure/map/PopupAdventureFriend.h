#pragma once

#include "engine/scroll/TableView.h"
#include "game/adventure/screens/GuildPopup.h"

class InfoAdventureFriend;

// Lists the friends whose parties the guild can borrow.
class PopupAdventureFriend : public GuildPopup, public TableViewDataSource {
 public:
  PopupAdventureFriend();
  ~PopupAdventureFriend() override;

  static PopupAdventureFriend* create() { return make<PopupAdventureFriend>(); }
  bool init() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiBottom();
  void onClickRunning(int useridx);

  // As the guild knew them when the popup opened.
  Vector<InfoAdventureFriend*> _friends;
};
