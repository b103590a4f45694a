#pragma once

#include "engine/base/Vector.h"
#include "engine/scroll/TableView.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class ObjAchievement;
class ProgressBar;
namespace TovNode {
class TovMenuItemSprite;
}

// The goals of the prison with their rewards, and the skin for finishing all of them. A row's button is named
// "REWARD" and has the row as its tag.
class PopupPrisonAchievement : public DelegatePopup, public TableViewDataSource {
 public:
  PopupPrisonAchievement();
  ~PopupPrisonAchievement() override;

  static PopupPrisonAchievement* create() { return make<PopupPrisonAchievement>(); }
  bool init() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiProgress(float bottom);
  void drawProgress();

  void onClickReward(const ObjAchievement& goal);
  void onClickComplete();
  // The end of either claim.
  void callbackReward(bool answered, int result);

  // They keep their order while the popup is open.
  Vector<ObjAchievement*> _goals;
  CText* _rateLabel = nullptr;
  ProgressBar* _rateBar = nullptr;
  TovNode::TovMenuItemSprite* _gift = nullptr;
  TableView* _table = nullptr;
};
