#pragma once

#include "game/adventure/AdventureManager.h"

// Gives the player what the adventure guild would, for the tests of other features.
namespace give {

inline void oneMoreParty() {
  AdventureManager::getInstance()->parties.push(InfoAdventureParty::create());
}

}  // namespace give
