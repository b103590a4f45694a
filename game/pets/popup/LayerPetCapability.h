#pragma once

#include <string>

#include "game/pets/popup/LayerPetTab.h"

class MenuItem;

// The pet popup's first page: what the pet does, how far it has come, and a way to its equipment.
class LayerPetCapability : public LayerPetTab {
 public:
  static LayerPetCapability* create(Size size, E_PLACE place, E_PET pet) {
    return make<LayerPetCapability>(size, place, pet);
  }

  void drawInfo();

 private:
  void initUi() override { drawInfo(); }
  void uiStatus(Node* box);
  void onClickShortcuts(MenuItem* button);
};
