/*
 * Looks up one property among the effects of a level's row, and its description in the manager.
 */
#include "game/adventure/records/InfoAdventureFriendAbility.h"

#include "game/adventure/AdventureManager.h"

double InfoAdventureFriendAbility::getAbilityEffect(E_ADVENTURE_PROPERTY_TYPE type) const {
  // If a property is listed twice, the first entry counts.
  for (const auto& [property, value] : _effects) {
    if (property == type) return value;
  }
  return 0;
}

InfoAdventurePropertyType* InfoAdventureFriendAbility::getInfoType(E_ADVENTURE_PROPERTY_TYPE type) const {
  return AdventureManager::getInstance()->getPropertyType(type);
}
