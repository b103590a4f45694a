/*
 * Looks up a skin's name, sale state and colours.
 */
#include "game/pets/InfoPetSkin.h"

#include "game/core/TextManager.h"
#include "game/core/UtilsDate.h"

std::string InfoPetSkin::getName() const {
  return TextManager::getInstance()->text(_nameKey);
}

bool InfoPetSkin::isEventSale() const {
  const int64_t now = UtilsDate::getTime();
  // Both bounds are exclusive, so a skin left at 0 and 0 is never on sale.
  return _saleStart < now && now < _saleEnd;
}

InfoCustomizePetSkin* InfoPetSkin::getInfoCustomSkin(int idx) const {
  for (InfoCustomizePetSkin* color : _colors) {
    if (color->getIdx() == idx) return color;
  }
  return nullptr;
}
