#include "game/pets/popup/LayerPetTab.h"

#include "game/core/items/RefreshReddotManager.h"

bool LayerPetTab::init(Size size, E_PLACE place, E_PET pet) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  _place = place;
  _pet = pet;
  initUi();
  return true;
}

void LayerPetTab::refreshReddots(E_REFRESH_REDDOT first, E_REFRESH_REDDOT last) {
  for (int topic = static_cast<int>(first); topic <= static_cast<int>(last); ++topic)
    RefreshReddotManager::getInstance()->refreshUI(static_cast<E_REFRESH_REDDOT>(topic));
}
