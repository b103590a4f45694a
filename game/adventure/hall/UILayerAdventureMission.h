/*
 * Joins a screen layer of the guild with the data source of its own list, so that the list's
 * questions about rows are answered from the records the layer holds.
 */
#pragma once

#include "game/adventure/E_ADVENTURE_MISSION_TYPE.h"
#include "game/adventure/screens/UILayerAdventureParent.h"
#include "game/growth/InfoQuest.h"
#include "game/ui/lists/DelegateListView.h"

// The guild's daily or weekly missions under their heading. A press on a finished one claims its reward.
class UILayerAdventureMission : public UILayerAdventureParent, public DelegateListView {
 public:
  ~UILayerAdventureMission() override;

  static UILayerAdventureMission* create(Size size, E_ADVENTURE_MISSION_TYPE type) {
    return make<UILayerAdventureMission>(size, type);
  }
  bool init(Size size, E_ADVENTURE_MISSION_TYPE type);

  void refreshUI() override;

  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;
  int64_t listviewNumberOfCells(CListView* view) override;

 private:
  void uiTop(Node* bar);
  void onClickMissionComplete(int missionIdx);

  // Chooses the records and the heading, and goes with the mission's number into lookups and
  // claims.
  E_ADVENTURE_MISSION_TYPE _type{};
  // Its order is the order of the rows: a row's index is used here directly.
  Vector<ModelInfo::InfoQuest*> _missions;
  CListView* _list = nullptr;
};
