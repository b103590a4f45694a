/*
 * Looks up the quests of the normal and the devil place and scales their income and price with the
 * level. questOf picks the row, counting quests from 1, and gives a default row for an unknown
 * number or place, so its callers need no checks of their own. Income grows in a straight line but
 * the price by a power, so later levels take longer to pay for themselves.
 */
#include <cmath>

#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"

namespace {

// With these defaults an unknown quest earns nothing, costs 1 and takes 1 second.
struct Quest {
  double earn = 0;
  double price = 1;
  double seconds = 1;
};

// The columns are income, price and seconds, and the place of a row is the number of its quest.
constexpr Quest normalQuests[] = {
    {10, 10, 1},
    {240, 130, 2},
    {4200, 1800, 5},
    {68000, 27000, 10},
    {2000000, 437000, 30},
    {40000000, 7420000, 60},
    {800000000, 133000000, 120},
    {24000000000, 2540000000, 300},
    {630000000000, 50800000000, 600},
    {26000000000000, 1060000000000, 1800},
    {800000000000000, 23400000000000, 3600},
    {3700000000000000, 539000000000000, 180},
    {1.1e17, 1.29e16, 1800},
    {7.7e18, 3.24e17, 7200},
    {4.5e18, 8.42e18, 120},
    {1.4e19, 2.27e20, 60},
    {5.1e21, 6.36e21, 600},
    {6.8e23, 1.84e23, 3600},
    {4.65e25, 5.53e24, 10800},
    {9.3e25, 1.71e26, 300},
    {1.73e28, 4.65e28, 3600},
    {1.5e29, 8e30, 600},
    {7.3e30, 1.78e33, 600},
    {1.03e33, 4.89e35, 600},
    {1.458e35, 1.1e38, 600},
};

constexpr Quest devilQuests[] = {
    {50, 100, 1},
    {300, 700, 3},
    {2000, 19600, 5},
    {16800, 1234800, 7},
    {192000, 138297600, 10},
    {5760000, 24202080000, 30},
    {138240000, 6098924160000, 60},
    {32256000, 2091930986880000, 1},
    {1548288000, 9.3718508212224e17, 3},
    {46448640000, 5.3138394156331e20, 5},
    {1300561920000, 3.71968759094317e23, 7},
    {40874803200000, 3.15057538952887e26, 10},
    {2942985830400000, 3.1757799926451e29, 30},
    {1.530352631808e17, 3.75694773129915e32, 60},
    {7.141645615104e16, 5.15453228734243e35, 1},
};

Quest questOf(E_PLACE place, E_QUEST quest) {
  // Takes the array by reference, since the two tables differ in length and a pointer would lose
  // it.
  const auto in = [&](const auto& quests) {
    return quest >= 1 && quest <= static_cast<int>(std::size(quests)) ? quests[quest - 1] : Quest();
  };
  if (place == E_PLACE::NORMAL) return in(normalQuests);
  if (place == E_PLACE::DEVIL) return in(devilQuests);
  return {};
}

}  // namespace

std::string GameData::GetQuestName(E_PLACE place, E_QUEST quest) const {
  const TextManager* texts = TextManager::getInstance();
  if (place == E_PLACE::NORMAL) return texts->text(TovUtils::format("t_quest_d1_title_%d", quest));
  if (place == E_PLACE::DEVIL) return texts->text(TovUtils::format("t_quest_d2_title_%d", quest));
  return "";
}

std::string GameData::GetQuestEarnMoney(E_PLACE place, E_QUEST quest, int level) const {
  double earn = questOf(place, quest).earn;
  if (place == E_PLACE::NORMAL) {
    // Each honor level counts as ten quest levels, but only once the quest has a level itself.
    if (level >= 1) {
      const double levels = level + 10.0 * UserInfo::getInstance()->getHonorLevel(honor::quests);
      // The first level is the base. Quest 1 at level 3 without honor has 10 + 10 * 0.5 * 2 = 20,
      // and the fifth added below makes it 24.
      if (levels >= 2) earn += earn * 0.5 * (levels - 1);
    }
    earn += earn * 0.2;
  } else if (level >= 2) {
    // Devil quest 1 at level 3 earns 50 + 50 * 0.2 * 2 = 70. Unknown places come here too, with a
    // base of 0.
    earn += earn * 0.2 * (level - 1);
  }
  return TovUtils::doubleToString(earn);
}

double GameData::GetQuestUpgradeMoney(E_PLACE place, E_QUEST quest, int level) const {
  const double price = questOf(place, quest).price;
  // Level 0 costs the bare price; quest 2 at level 2 costs 130 * 1.12^2, about 163.
  if (place == E_PLACE::NORMAL) return price * std::pow(1.12, level);
  if (place == E_PLACE::DEVIL) return price * std::pow(1.05, level);
  return price;
}

double GameData::GetQuestSpendTime(E_PLACE place, E_QUEST quest) const {
  return questOf(place, quest).seconds;
}
