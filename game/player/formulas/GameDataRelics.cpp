/*
 * Calculates prices, effects and limits of relics, honors and Tamringiok from their levels. Relics
 * share one table, counted from 1, while honors go by fixed numbers. A relic outside of the table
 * costs 0, has no effect and opens at floor 0.
 */
#include <algorithm>

#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/player/formulas/GameData.h"

namespace {

struct Relic {
  // Gems for the first level and what each further one costs more.
  int gems = 0;
  int moreGems = 0;
  double effectPerLevel = 0;
  int openFloor = 0;
};
constexpr Relic relics[] = {
    {400, 100, 0.0025, 3001}, {900, 100, 40, 4001},  {1400, 100, 30, 5001},
    {1800, 200, 750, 6001},   {100, 100, 250, 1001}, {400, 100, 50, 2001},
    {1800, 200, 2, 7001},     {1800, 200, 20, 8001}, {1800, 200, 2, 9001},
};

Relic relicOf(E_RELIC relic) {
  return relic >= 1 && relic <= static_cast<int>(std::size(relics)) ? relics[relic - 1] : Relic();
}

}  // namespace

std::string GameData::GetRelicName(E_RELIC relic) const {
  return TextManager::getInstance()->text(TovUtils::format("t_relic_title_%d", relic));
}

std::string GameData::GetRelicExplain(E_RELIC relic) const {
  return TextManager::getInstance()->text(TovUtils::format("t_relic_contents_%d", relic));
}

int GameData::GetRelicUpgradeGem(E_RELIC relic, int level) const {
  // Relic 1 costs 400 at level 0 and 400 + 3 * 100 = 700 at level 3.
  return relicOf(relic).gems + relicOf(relic).moreGems * level;
}

// Relic 4 gives 1500 at level 1 and 2250 at level 2, but still 0 at level 0.
double GameData::GetRelicEffect(E_RELIC relic, int level) const {
  // The fourth one begins with twice its step.
  const int steps = relic == 4 && level >= 1 ? level + 1 : level;
  return relicOf(relic).effectPerLevel * steps;
}

int GameData::GetRelicOpenFloor(E_RELIC relic) const {
  return relicOf(relic).openFloor;
}

int GameData::GetHonorEffect(E_HONOR honor, int level) const {
  switch (honor) {
    case 1001:
    case 1003:
      return level;
    case 1002:
      return 10 * level;
    default:
      return 0;
  }
}

int GameData::GetHonorPrice(E_HONOR honor, int level) {
  // Rises from 2 in steps of 2 and stays at 10 from level 4 on. Honor 1003 rises from 100 and
  // stays at 300 from level 20 on.
  if (honor == 1001 || honor == 1002) return std::min(2 * level, 8) + 2;
  return honor == 1003 ? std::min(10 * level, 200) + 100 : 300;
}

int GameData::GetHonorMaxLevel(E_HONOR honor) {
  return honor == 1001 || honor == 1002 ? 100 : 50;
}

std::string GameData::GetTamringiokUpgradeKey(long long level) const {
  std::string keys = "10000";
  // Times 12 without the last digit is times 1.2, with the fraction lost at each level: 20736 at
  // level 4 becomes 24883 at level 5, not 24883.2. A single power would give other amounts.
  for (long long i = std::min<long long>(level, GetTamringiokMaxLevel()); i > 0; --i)
    keys = TovUtils::dropDigits(TovUtils::bigMulNum(std::move(keys), "12"), 1);
  return keys;
}

double GameData::GetTamringiokEffect(int level) const {
  return std::min(level, GetTamringiokMaxLevel()) + 5;
}
