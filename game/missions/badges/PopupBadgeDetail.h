#pragma once

#include "engine/scroll/TableView.h"
#include "game/ui/popups/DelegatePopup.h"

class InfoBadge;
class InfoBadgeHave;

// One badge with what it adds in all, and a row for each time that the player has won it.
class PopupBadgeDetail : public DelegatePopup, public TableViewDataSource {
 public:
  PopupBadgeDetail();
  ~PopupBadgeDetail() override;

  // Null for a number that the catalogue lacks.
  static PopupBadgeDetail* create(int badge) { return make<PopupBadgeDetail>(badge); }
  bool init(int badge);

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiBadgeInfo(const InfoBadge& badge);

  Vector<InfoBadgeHave*> _awards;
};
