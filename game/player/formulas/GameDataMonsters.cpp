#include <algorithm>
#include <cmath>

#include "game/core/TovUtils.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"

namespace {

// More than anybody reaches: a damaged save must not keep the formulas busy, nor fill the memory with digits.
constexpr int highestFloor = 1'000'000;

// The growth from floor to floor, by hundreds of floors; the last one holds for all that follow.
using Growth = std::initializer_list<double>;
constexpr Growth normalGrowth = {1.15, 1.1, 1.08, 1.07, 1.07, 1.05};
constexpr Growth devilGrowth = {1.05};
constexpr Growth prisonGrowth = {1.1, 1.08, 1.06, 1.05};

double growthOf(Growth growth, size_t hundred) {
  return growth.begin()[std::min(hundred, growth.size() - 1)];
}

std::string grow(std::string hp, Growth growth, int floors) {
  for (size_t hundred = 0; floors > 0; ++hundred, floors -= 100)
    scale(hp, std::pow(growthOf(growth, hundred), std::min(floors, 100)));
  return hp;
}

double toTenths(double value) {
  return std::strtod(TovUtils::format("%.1lf", value).c_str(), nullptr);
}

}  // namespace

std::string GameData::GetMonsterHp(E_PLACE place, int floor) {
  if (floor == 0) floor = UserInfo::getInstance()->getFloor(place);
  floor = std::clamp(floor, 0, highestFloor);
  return _monsterHp[place].hitPoints(floor, [](int floor) { return grow("500", normalGrowth, floor); });
}

std::string GameData::GetMonsterHpDevil() {
  const int floor = std::min(UserInfo::getInstance()->getFloor(E_PLACE::DEVIL), highestFloor);
  return grow("100", devilGrowth, floor);
}

std::string GameData::GetMonsterHpPrison(int floor) const {
  std::string hp = "1";
  double factor = 500;
  // A double is faster, but ends before the hit points do.
  const auto multiplyBy = [&](double value) {
    factor *= value;
    if (factor <= 0x1p1000) return;
    hp = TovUtils::bigMulNum(std::move(hp), TovUtils::doubleToString(factor));
    factor = 1;
  };
  int left = std::clamp(floor, 1, highestFloor) - 1;
  for (size_t hundred = 0; left > 0; ++hundred, left -= 100) {
    const double growth = growthOf(prisonGrowth, hundred);
    const int floors = std::min(left, 100);
    // Every twentieth floor begins at half of what the one before it had.
    const double twenty = std::pow(growth, 19) * 0.5;
    if (floors >= 20) multiplyBy(toTenths(std::pow(twenty, floors / 20)));
    if (floors % 20 > 0) multiplyBy(std::pow(growth, floors % 20));
  }
  hp = TovUtils::bigMulNum(std::move(hp), TovUtils::doubleToString(factor));
  return TovUtils::dropDigits(TovUtils::bigMulNum(std::move(hp), "4"), 1);
}
