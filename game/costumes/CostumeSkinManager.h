#pragma once

#include <map>

#include "game/core/TovSingleton.h"
#include "game/costumes/InfoCostumeSkin.h"

// Premium skins, which replace the hero's whole look and raise the damage.
// TODO(costumes): the skins, their shop and which are owned, with what is saved of them; buying
// one renews both effects.
class CostumeSkinManager : public TovSingleton<CostumeSkinManager> {
 public:
  // Fractions: 0.5 means half as much damage again.
  double getEffectBuff() const { return effectBuff; }
  double getEffectOwned() const { return effectOwned; }

  // Null for a number that the catalogue lacks.
  InfoCostumeSkin* getInfoSkin(int skin) const {
    const auto found = skins.find(skin);
    return found == skins.end() ? nullptr : found->second.get();
  }

  void saveData() {}
  void loadData() {}

  std::map<int, RefPtr<InfoCostumeSkin>> skins;
  double effectBuff = 0;
  double effectOwned = 0;
};
