#pragma once

#include "game/adventure/records/InfoAdventureFurniture.h"
#include "game/adventure/screens/GuildPopup.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/lists/DelegateListView.h"

// The guild's level, and a row for each piece of the office's furniture with the way to its next level.
class PopupAdventureOffice : public GuildPopup, public DelegateListView {
 public:
  static PopupAdventureOffice* create() { return make<PopupAdventureOffice>(); }
  bool init() override;

  // In the tutorial's step for the office, leaves the player nothing to press but the first piece's button.
  void showButtonForceTutorial();

  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;
  int64_t listviewNumberOfCells(CListView* view) override;

 private:
  void uiTop(Node* header);
  void uiUpgradeButton(Node* row, const InfoAdventureFurniture& furniture);
  void onClickUpgrade(int furnitureIdx);
  void onClickClose() override;

  Vector<InfoAdventureFurniture*> _furniture;
  CListView* _list = nullptr;
  RefPtr<TovNode::TovMenuItemSprite> _tutorialTarget;
};
