#pragma once

#include <vector>

#include "game/pets/popup/LayerPetTab.h"

// The page on which minerals reinforce a pet, five times at most.
class LayerPetReinforce : public LayerPetTab {
 public:
  static LayerPetReinforce* create(Size size, E_PLACE place, E_PET pet) {
    return make<LayerPetReinforce>(size, place, pet);
  }

  void drawInfo();

 private:
  void initUi() override { drawInfo(); }
  // From top to bottom: the price and the button, the effects of this level and the next, the five levels.
  void uiReinforce(Node* area);
  void uiInfo(Node* area);
  void uiInfoStep(Node* area);
  void onClickMine(E_MINERAL mineral);
  void onClickReinforce();

  int level() const;
  // How much of each mineral the next level takes, by the mineral's number.
  std::vector<int> price() const;
};
