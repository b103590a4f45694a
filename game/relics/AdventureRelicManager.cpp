#include "game/relics/AdventureRelicManager.h"

#include <vector>

#include "game/adventure/records/InfoAdventureCore.h"

AdventureRelicManager::AdventureRelicManager() = default;
AdventureRelicManager::~AdventureRelicManager() = default;

bool AdventureRelicManager::init() {
  constexpr int areas = 7;
  for (int core = 1; core <= areas; ++core) _cores.push(InfoAdventureCore::create(core));
  return true;
}

InfoAdventureCore* AdventureRelicManager::getInfoCore(int core) const {
  return _cores.at(core - 1L);
}

double AdventureRelicManager::getRelicEffectBuffCalculator(E_ADVENTURE_PROPERTY_CALCULATE_TYPE group) const {
  static const std::vector<E_ADVENTURE_PROPERTY_TYPE> groups[] = {
      {17, 31, 32, 36, 39, 42, 45, 46, 50, 54, 55, 56, 57, 58, 62},
      {18, 30, 47, 33, 51, 59, 63},
      {35, 38, 41, 44},
      {19, 48, 52, 60, 64},
      {20, 49, 53, 61, 65},
  };
  double sum = 0;
  for (const E_ADVENTURE_PROPERTY_TYPE property : groups[static_cast<int>(group)]) {
    sum += getRelicTotalEffect(property);
  }
  return sum;
}
