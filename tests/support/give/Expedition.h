#pragma once

#include "game/expedition/loots/LootsManager.h"

// Gives the player what the expedition would, for the tests of other features.
namespace give {

// A synthesis of loots that has so many seconds to go.
inline InfoLootSyntheticSlot* runningSynthesis(float seconds) {
  InfoLootSyntheticSlot* synthesis = InfoLootSyntheticSlot::create(1, seconds);
  // Only the server's replies fill the list otherwise.
  const_cast<Vector<InfoLootSyntheticSlot*>&>(LootsManager::getInstance()->getListInfoLootsSyntheticSlot())
      .push(synthesis);
  return synthesis;
}

}  // namespace give
