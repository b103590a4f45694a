#pragma once

#include "game/relics/AdventureRelicManager.h"

// Gives the player what the guild's relics would, for the tests of other features.
namespace give {

inline void relicEffect(E_ADVENTURE_PROPERTY_TYPE property, double percent) {
  AdventureRelicManager::getInstance()->totalEffects.set(property, percent);
}

}  // namespace give
