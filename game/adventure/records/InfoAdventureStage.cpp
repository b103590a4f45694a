/*
 * Decides whether a stage is open by the whole part of the map's effect: 2.9 opens level 2, not
 * level 3.
 */
#include "game/adventure/records/InfoAdventureStage.h"

#include <cmath>

#include "game/adventure/AdventureManager.h"

bool InfoAdventureStage::isOpen() const {
  const double map = AdventureManager::getInstance()->getFurniturePropertyEffect(guildProperty::mapLevel);
  return std::trunc(map) >= _requiredLevel;
}
