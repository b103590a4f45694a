#pragma once

#include "game/pets/popup/LayerPetList.h"

// The ten steps of a pet's evolution. The fight brings them; here each pays its gems, in their order.
class LayerPetEvolution : public LayerPetList {
 public:
  static LayerPetEvolution* create(Size size, E_PLACE place, E_PET pet) {
    return make<LayerPetEvolution>(size, place, pet);
  }

  int numberOfCellsInTableView(TableView*) override;
  Size tableCellSizeForIndex(TableView*, int) override { return {width(), 82}; }
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void initUi() override { uiList(height()); }
  void uiReward(Node* row, int step);
  void onClickReward(int step);
};
