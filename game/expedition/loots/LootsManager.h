#pragma once

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/expedition/loots/InfoLootSyntheticSlot.h"

// What the expedition cat brings home.
// TODO(expedition): the loots and their synthesis; they keep the effect up to date.
class LootsManager : public TovSingleton<LootsManager> {
 public:
  // What the loots add to the damage, as a fraction.
  double getLootDmgEffect() const { return damageEffect; }

  // Pieces enough for a loot's next level, and a finished synthesis to collect.
  bool isLootLevelupPossible() const { return false; }
  bool isSynthesizeEnd() const { return false; }
  const Vector<InfoLootSyntheticSlot*>& getListInfoLootsSyntheticSlot() const { return syntheticSlots; }

  double damageEffect = 0;
  Vector<InfoLootSyntheticSlot*> syntheticSlots;
};
