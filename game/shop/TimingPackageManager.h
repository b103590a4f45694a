#pragma once

#include "engine/base/Value.h"
#include "game/core/TovSingleton.h"

// Packages that are offered once the player has reached something.
// TODO(shop): the packages, and who listens to their events.
class TimingPackageManager : public TovSingleton<TimingPackageManager> {
 public:
  // Something changed that a package may wait for.
  void invokeEventTimingPackage(const ValueMap&) {}
  // A new stage has none of the packages' buttons yet.
  void setArrangementInfo() {}
  // The time away has brought the hero to a new highest floor, past those at which packages pay or begin.
  void checkOfflineRewardInfo(int /*floor*/) {}
  void checkOfflineStartInfo(int /*floor*/) {}
};
