#include "game/relics/AdventureRelicManager.h"

#include <vector>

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
