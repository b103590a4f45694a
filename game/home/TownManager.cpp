#include "game/home/TownManager.h"

#include <algorithm>
#include <array>

namespace {

constexpr int maxEffectLevel = 2000;

// The sum of the steps up to each level; a step is twice the one before after every `levelsPerStep` levels.
template <int levelsPerStep>
double growth(int level) {
  static const auto sums = [] {
    std::array<double, maxEffectLevel + 1> sums{};
    double sum = 0;
    double step = 1;
    for (int level = 1; level <= maxEffectLevel; ++level) {
      sums[level] = sum += step;
      if (level % levelsPerStep == 0) step *= 2;
    }
    return sums;
  }();
  return level < 1 ? 0 : sums[std::min(level, maxEffectLevel)];
}

}  // namespace

int TownManager::getTownLevelMax(E_TOWN building) const {
  if (building == SATELLITE) return 1000;
  return building >= TOWER && building <= BUILDING ? 700 : 0;
}

int TownManager::getTownLevel(E_TOWN building) const {
  return std::min(_levels.get(building), getTownLevelMax(building));
}

std::string TownManager::getTownPathIcon(E_TOWN building) const {
  static constexpr const char* icons[] = {"icon_tower",   "icon_apt",      "icon_villa",
                                          "icon_mansion", "icon_building", "satellite_icon"};
  if (building < TOWER || building > SATELLITE) return "";
  return std::string("Assets/ui/tower/") + icons[building - TOWER] + ".png";
}

double TownManager::getTownEffect(E_TOWN building, int level) const {
  switch (building) {
    case TOWER:
    case APARTMENT:
      return growth<10>(level);
    case VILLA:
      return static_cast<float>(std::min(level, maxEffectLevel));
    case MANSION:
    case BUILDING:
      return growth<20>(level);
    default:
      return 0;  // TODO(home): the satellite, whose levels the tower's formula adds to its own.
  }
}
