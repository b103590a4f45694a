/*
 * Prices and rates the equipment of the devil place, with plain formulas and one table of options.
 * An option follows one of two growth schedules, whose steps alternate every 50 levels. Its total
 * is the sum of the steps reached, the gain of one stage is the difference between two totals, and
 * the explanation shows that gain.
 */
#include <algorithm>
#include <cmath>

#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/player/formulas/GameData.h"

namespace {

// Levels and items at which an option grows.
struct Growth {
  struct {
    int level;
    E_EQUIP_IDX item;
  } steps[5];
};
constexpr Growth odd = {{{50, 1}, {150, 1}, {250, 3}, {350, 5}, {450, 7}}};
constexpr Growth even = {{{100, 1}, {200, 3}, {300, 5}, {400, 7}, {500, 10}}};

struct Option {
  E_EQUIP_TYPE slot;
  E_EQUIP_OPTION option;
  // Refers to one of the two schedules above, which live as long as the program.
  const Growth& growth;
  // What each of the first four steps adds, and the last one.
  int step, lastStep;
};
constexpr Option options[] = {
    {0, 0, odd, 2, 5},  {0, 1, even, 50, 500}, {1, 2, odd, 10, 20}, {1, 3, even, 50, 500},
    {2, 4, odd, 5, 30}, {2, 5, even, 5, 50},   {3, 0, odd, 2, 5},   {3, 6, even, 50, 500},
};

}  // namespace

double GameData::GetEquipUpgradeMoneyDevil(E_EQUIP_IDX, int level) const {
  return 100 * std::pow(1.1, std::max(level, 0));
}

std::string GameData::GetEquipReinforceKeyDevil(E_EQUIP_IDX item, int reinforce) const {
  const bool isKnown = item >= 1 && item <= 17;
  // Item 3 at reinforcement 2 costs 1.1^2 * 10^3 = 1210 keys; an unknown item costs as much as
  // item 1.
  return TovUtils::doubleToString(std::pow(1.1, reinforce) * std::pow(10, isKnown ? item : 1));
}

DevilEvolutionSpend GameData::GetEquipEvolutionSpendDevil(E_EQUIP_IDX item, int) const {
  return {5 * std::pow(10, item + 1), 200};
}

double GameData::GetEquipEffectRateDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX, int level) const {
  if (level <= 0) return 0;
  switch (slot) {
    case 1:
      return level;
    case 2:
      return level * 0.01;
    case 3:
      return level * 2.0;
    // Slot 0 comes here, and so do unknown slots.
    default:
      return level * 10.0;
  }
}

double GameData::GetEquipReinforceRateDevil(int reinforce) const {
  // No reinforcement gives 0, not the 1 of the power.
  return reinforce <= 0 ? 0 : std::pow(1.1, reinforce);
}

double GameData::GetEquipEvolutionRateDevil(E_EQUIP_IDX item) const {
  return item <= 1 ? 1 : std::pow(7, item - 1);
}

// A step counts when both the level and the item reach it. Slot 2 with option 5 passes all five at
// level 500 and item 10: 4 * 5 + 50 = 70. A pair that isn't in the table gives 0.
int GameData::GetEquipOptionTotalRateDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX item, int level,
                                           E_EQUIP_OPTION option) const {
  int total = 0;
  for (const Option& row : options) {
    if (row.slot != slot || row.option != option) continue;
    // Taken by reference, because the last step is recognised by its address and a copy would have
    // another one.
    for (const auto& step : row.growth.steps) {
      if (level < step.level || item < step.item) continue;
      total += &step == std::end(row.growth.steps) - 1 ? row.lastStep : row.step;
    }
  }
  return total;
}

int GameData::GetEquipOptionOneRateDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX item, int level,
                                         E_EQUIP_OPTION option) const {
  // The steps of a schedule are 100 levels apart, so a window of 50 holds one at most. Slot 0 with
  // option 0 and item 1 gives 4 - 2 = 2 at level 150, but 4 - 4 = 0 at level 200.
  return GetEquipOptionTotalRateDevil(slot, item, level, option) -
         GetEquipOptionTotalRateDevil(slot, item, level - 50, option);
}

std::string GameData::GetEquipOptionExplainDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX item, int level,
                                                 E_EQUIP_OPTION option) const {
  // The first two are crossed: option 0 has text 2 and option 1 has text 1.
  static constexpr const char* keys[] = {"t_equip_d2_option_2", "t_equip_d2_option_1", "t_equip_d2_option_3",
                                         "t_equip_d2_option_4", "t_equip_d2_option_5", "t_equip_d2_option_6",
                                         "t_equip_d2_option_7"};
  if (option < 0 || option >= static_cast<int>(std::size(keys))) return "";
  return TextManager::getInstance()->textFormat(keys[option],
                                                GetEquipOptionOneRateDevil(slot, item, level, option));
}
