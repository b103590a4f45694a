#pragma once

#include "game/core/TovSingleton.h"

// The pictures that flash up when the hero hits.
// TODO(stage): the pictures.
class AttackEffectManager : public TovSingleton<AttackEffectManager> {
 public:
  // Takes all of them off the screen, and shows none until they are activated again.
  void stopAllEffect() {}
  void reactivationEffect() {}
};
