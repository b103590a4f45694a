#pragma once

#include <string>

#include "game/core/TovSingleton.h"
#include "game/player/Kinds.h"
#include "game/player/Slots.h"

// The town, whose buildings turn gold into bonuses.
// TODO(home): texts, prices, upgrades, rewards and the saved state.
class TownManager : public TovSingleton<TownManager> {
 public:
  // The values of E_TOWN.
  enum Building : E_TOWN { TOWER = 1, APARTMENT, VILLA, MANSION, BUILDING, SATELLITE };

  int getTownLevelMax(E_TOWN building) const;
  int getTownLevel(E_TOWN building) const;
  void setTownLevel(E_TOWN building, int level) { _levels.set(building, level); }
  // Of its icon.
  std::string getTownPathIcon(E_TOWN building) const;
  // Percent; 0 below level 1.
  double getTownEffect(E_TOWN building, int level) const;
  // Above 0 once the player has opened the satellite.
  int getSatelliteTutorial() const { return 0; }

  void saveData() {}
  void loadData() {}

 private:
  Slots<int, TOWER, SATELLITE> _levels;
};
