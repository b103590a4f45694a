// What the town's buildings give and cost, and how they grow.

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/home/town/TownManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/Percent.h"

namespace {

// Levels beyond this one, which only bonuses reach, add nothing.
constexpr int maxEffectLevel = 2000;
// Must equal the tower's highest level in the facts table of TownManager.cpp, since the
// satellite's effect and price build on it.
constexpr int towerTop = 700;

// The sum of the steps up to each level; a step is twice the one before after every `levelsPerStep` levels.
template <int levelsPerStep>
double growth(int level) {
  // The satellite's levels stand on top of the tower's.
  static const auto sums = [] {
    // Large enough for a full tower plus the highest effect level, 2700, with index 0 for no
    // level. It is filled once for each levelsPerStep.
    std::array<double, towerTop + maxEffectLevel + 1> sums{};
    double sum = 0;
    double step = 1;
    for (size_t level = 1; level < sums.size(); ++level) {
      sums[level] = sum += step;
      // Doubles after the sum is stored, so the tenth level still adds the old step. With 10
      // levels per step, level 10 gives 10, level 20 gives 30 and level 25 gives 30 + 5 * 4 = 50.
      if (level % levelsPerStep == 0) step *= 2;
    }
    return sums;
  }();
  // The upper end isn't checked here; getTownEffect limits the level before it calls.
  return level < 1 ? 0 : sums[level];
}

}  // namespace

double TownManager::getTownEffect(E_TOWN building, int level) const {
  level = std::clamp(level, 0, maxEffectLevel);
  switch (building) {
    case TOWER:
    case APARTMENT:
      return growth<10>(level);
    case VILLA:
      return level;
    case MANSION:
    case BUILDING:
      return growth<20>(level);
    case SATELLITE: {
      // Without this, a satellite of level 0 would add the tower's own growth while the tower is
      // below its top.
      if (level == 0) return 0;
      const int height = getTownLevel(TOWER) + level;
      // With the tower at 700 and the satellite at 5, the height is 705, and the subtraction
      // leaves just the five steps above 700.
      return growth<10>(height) - (height >= towerTop ? growth<10>(towerTop) : 0);
    }
    default:
      return 0;
  }
}

std::string TownManager::getTownPriceCoin(E_TOWN building, int level) const {
  level = std::max(level, 0);
  // Each satellite level adds a zero, making it ten times as dear as the one before. As the base
  // is the tower's price, the costume discounts below reach the satellite too.
  if (building == SATELLITE) return getTownPriceCoin(TOWER, towerTop).append(level, '0');

  // More doublings than these would be too much for a double.
  constexpr int mostDoublings = 1023;
  // The first level costs 10^30 for the tower and 10^33 for the others, and each level doubles
  // that: the tower's step from level 3 costs 8 * 10^30.
  const std::string firstPrice = "1" + std::string(building == TOWER ? 30 : 33, '0');
  std::string price =
      TovUtils::bigMulNum(firstPrice, TovUtils::doubleToString(std::exp2(level % mostDoublings)));

  const CostumeManager* costumes = CostumeManager::getInstance();
  // Dropping the last digit leaves a tenth of the price.
  if (building == TOWER && costumes->isEquip(CostumeManager::BODY, 28))
    price = TovUtils::dropDigits(std::move(price), 1);
  if (costumes->isEquip(CostumeManager::CAPE, 32)) {
    // A getAttendVip of 5 gives 100 - 45, so 55 percent of the price remains.
    const double percent = 100 - 9.0 * UserInfo::getInstance()->getAttendVip();
    if (percent >= 1) price = percentOf(std::move(price), percent);
  }
  return price;
}

int TownManager::getTownPriceGem(E_TOWN building, int level) const {
  if (building != TOWER && building != SATELLITE) return 0;
  // The integer division comes first, so the price rises by 100 every ten levels: at level 25 the
  // tower costs 300 gems, the satellite 10200.
  return (building == TOWER ? 100 : 10000) + level / 10 * 100;
}

// Only calculates, so the previews and the real upgrade share it. An apartment at level 0 without
// progress or discounts, given 4.1 * 10^33, pays 10^33 and 2 * 10^33, reaches level 2 and keeps
// 1.1 * 10^33 as progress.
TownManager::Investment TownManager::invest(E_TOWN building, std::string gold) const {
  Investment result{getTownLevel(building), getBuildingProgress(building)};
  for (; result.level < getTownLevelMax(building); ++result.level) {
    const std::string missing =
        TovUtils::bigSubNum(getTownPriceCoin(building, result.level), result.progress);
    if (!TovUtils::compareStr(gold, missing)) break;
    gold = TovUtils::bigSubNum(std::move(gold), missing);
    // The old progress counts towards the first step only; each later level starts from nothing.
    result.progress = "0";
  }
  result.progress = TovUtils::bigAddNum(std::move(result.progress), gold);
  return result;
}

int TownManager::getBuildingUpgradeExpectLevel(E_TOWN building, const std::string& gold) const {
  return invest(building, gold).level;
}

int TownManager::getBuildingUpgradeExpectPercent(E_TOWN building, const std::string& gold) const {
  return percentPaid(building, invest(building, gold));
}

int TownManager::getBuildingPercent(E_TOWN building) const {
  return percentPaid(building, {getTownLevel(building), getBuildingProgress(building)});
}

int TownManager::percentPaid(E_TOWN building, const Investment& standing) const {
  // Everything stays decimal text, as prices are too long for integers. With a price of 4 * 10^33
  // and 1.1 * 10^33 paid, 27 times one percent still fits and 28 times doesn't, so the result is
  // 27.
  const std::string onePercent = TovUtils::dropDigits(getTownPriceCoin(building, standing.level), 2);
  int percent = 0;
  while (percent < 100 && TovUtils::compareStr(standing.progress,
                                               TovUtils::bigMulNum(onePercent, std::to_string(percent + 1))))
    ++percent;
  return percent;
}

E_BUY_RESULT TownManager::onTownUpgrade(E_TOWN building, std::string gold) {
  const int maxLevel = getTownLevelMax(building);
  if (getTownLevel(building) >= maxLevel) return BUY_REFUSED;
  const Investment result = invest(building, std::move(gold));
  // Set before reachLevel, which saves level and progress together. At the highest level the rest
  // of the gold is dropped, since there is no next level to pay.
  setBuildingProgress(building, result.level < maxLevel ? result.progress : "0");
  UserInfoMoney::getInstance()->setGoldZero(true);
  reachLevel(building, result.level);
  return BUY_DONE;
}

E_BUY_RESULT TownManager::buyLevel(E_TOWN building) {
  const int level = getTownLevel(building);
  if (level >= getTownLevelMax(building)) return BUY_REFUSED;
  const std::string gold = getTownPriceCoin(building, level);
  const int gems = getTownPriceGem(building, level);
  auto* money = UserInfoMoney::getInstance();
  // Both currencies are checked before either is taken, so a refused purchase costs nothing.
  if (money->getGem() < gems || !TovUtils::compareStr(money->getGold(), gold)) return BUY_TOO_POOR;
  // setGold and setGem take the change, not the new balance, hence the minus signs.
  money->setGold("-" + gold, true, true);
  money->setGem(-gems, true);
  reachLevel(building, level + 1);
  return BUY_DONE;
}

void TownManager::reachLevel(E_TOWN building, int level) {
  setTownLevel(building, level);
  // The satellite has no achievement goal here, but its level is saved like the others.
  if (building != SATELLITE) {
    const auto goal = achievement::ofTownBuilding(building);
    AchievementManager::getInstance()->setAchieveNormalMission(goal, level, false);
  }
  saveData();
}
