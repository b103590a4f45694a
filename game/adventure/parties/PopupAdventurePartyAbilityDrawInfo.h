/*
 * Declares a popup that is also the data source of its own table, so the table asks it for the
 * rows.
 */
#pragma once

#include "engine/scroll/TableView.h"
#include "game/adventure/screens/GuildPopup.h"

class InfoAdventurePartyAbilityOrigin;

// Explains the draw of abilities: the chance of each grade, and what each ability gives at it.
class PopupAdventurePartyAbilityDrawInfo : public GuildPopup, public TableViewDataSource {
 public:
  PopupAdventurePartyAbilityDrawInfo();
  ~PopupAdventurePartyAbilityDrawInfo() override;

  static PopupAdventurePartyAbilityDrawInfo* create() { return make<PopupAdventurePartyAbilityDrawInfo>(); }
  bool init() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiTop();
  void uiChances();
  void uiColumnHeads();
  void uiBottom();
  void onClickSwitching();

  // One row each, in this order.
  Vector<InfoAdventurePartyAbilityOrigin*> _abilities;
  // Picks the end of the ranges in the rows, the MAX or MIN in the first head, and the switch's
  // picture.
  bool _showsMaximum = true;
  Node* _top = nullptr;
  Node* _bottom = nullptr;
  TableView* _table = nullptr;
};
