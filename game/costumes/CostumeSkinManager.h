#pragma once

#include <map>
#include <set>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/costumes/InfoCostumeSkin.h"

// Premium skins, which replace the hero's whole look and raise the damage.
// TODO(costumes): the skins and their shop, and what is saved of the owned ones; buying one renews both
// effects.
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
  Vector<InfoCostumeSkin*> getListCostumeSkin() const;
  // A skin that was bought or won; the first tells the screens and saves.
  void addCostumeSkinBuy(int skin);
  void setCostumeSkinBuy(int skin);
  bool isCostumeSkinBuy(int skin) const { return _bought.count(skin) > 0; }

  // The skin that is worn, 0 for none.
  int getCostumeSkinEquip() const { return _equip; }
  void setCostumeSkinEquip(int skin) { _equip = skin; }

  void saveData() {}
  void loadData() {}

  std::map<int, RefPtr<InfoCostumeSkin>> skins;
  double effectBuff = 0;
  double effectOwned = 0;

 private:
  std::set<int> _bought;
  int _equip = 0;
};
