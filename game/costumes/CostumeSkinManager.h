#pragma once

#include "game/core/TovSingleton.h"

// Premium skins, which replace the hero's whole look and raise the damage.
// TODO(costumes): the skins, their shop and which are owned, with what is saved of them; buying
// one renews both effects.
class CostumeSkinManager : public TovSingleton<CostumeSkinManager> {
 public:
  // Fractions: 0.5 means half as much damage again.
  double getEffectBuff() const { return effectBuff; }
  double getEffectOwned() const { return effectOwned; }

  void saveData() {}
  void loadData() {}

  double effectBuff = 0;
  double effectOwned = 0;
};
