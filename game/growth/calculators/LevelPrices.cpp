#include "game/growth/calculators/LevelPrices.h"

#include <algorithm>
#include <cstdlib>

#include "engine/app/Jobs.h"
#include "game/core/TovUtils.h"

double LevelPrices::upTo(int target) {
  const int levels = std::max(target - _from, 0);
  for (int known = static_cast<int>(_totals.size()) - 1; known < levels; ++known)
    _totals.push_back(_totals.back() + _price(_from + known));
  return _totals[levels];
}

int LevelPrices::highestFor(const std::string& balance, int max) {
  // Writing a total out in digits is slow, and needless while it is clearly below the balance.
  const double clearlyEnough = std::strtod(balance.c_str(), nullptr) * 0.999999;
  int level = _from;
  for (; level < max && Jobs::breathe(); ++level) {
    const double total = upTo(level + 1);
    if (total >= clearlyEnough && !TovUtils::compareStr(balance, TovUtils::doubleToString(total))) break;
  }
  return level;
}
