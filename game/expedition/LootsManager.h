#pragma once

#include "game/core/TovSingleton.h"

// What the expedition cat brings home.
// TODO(expedition): the loots and their synthesis; they keep the effect up to date.
class LootsManager : public TovSingleton<LootsManager> {
 public:
  // A fraction.
  double getLootDmgEffect() const { return damageEffect; }

  double damageEffect = 0;
};
