/*
 * Stores the place and the pet before initUi, which may read them.
 */
#include "game/pets/popup/LayerPetTab.h"

bool LayerPetTab::init(Size size, E_PLACE place, E_PET pet) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  _place = place;
  _pet = pet;
  initUi();
  return true;
}
