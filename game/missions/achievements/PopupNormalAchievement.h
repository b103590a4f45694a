#pragma once

#include "engine/scroll/TableView.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/ui/popups/DelegatePopup.h"

namespace TovNode {
class TovMenuItemSprite;
}

// The goals of the whole game with their rewards, a tab for each group. A row's button is named "REWARD",
// "RECEIVE" (the shortcut) or "RECEIVE_NORMAL" (all is paid), and has the goal's number as its tag.
class PopupNormalAchievement : public DelegatePopup, public TableViewDataSource {
 public:
  static PopupNormalAchievement* create() { return make<PopupNormalAchievement>(); }
  bool init() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void initTopUI();
  void initBottomUI();
  // Shows the current group as it stands now.
  void redrawPopupUI();
  Node* rowButton(ObjAchievement* goal);

  void onClickTab(E_ACHIEVE_NORMAR_TYPE group);
  void onClickReward(ObjAchievement* goal);
  void onClickRewardAll();
  void onClickBack();

  E_ACHIEVE_NORMAR_TYPE _group = E_ACHIEVE_NORMAR_TYPE::PET;
  // The rows of the list, from its top.
  Vector<ObjAchievement*> _listed;
  // The menu whose buttons have their groups as tags.
  Node* _tabs = nullptr;
  TableView* _table = nullptr;
  TovNode::TovMenuItemSprite* _claimAll = nullptr;
};
