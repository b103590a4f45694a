/*
 * Works out weapon prices and attacks as decimal text, because they outgrow the built-in number
 * types. Both start from a fixed value at weapon 1 and are multiplied from weapon to weapon, with
 * factors from one table or a plain 5 in the devil world; levels then add to that base in equal
 * steps. Prices are kept per place and weapon, while of the attacks just the last answer is
 * remembered.
 */
#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/player/formulas/GameData.h"

namespace {

// What price and attack are multiplied by on the way to the next weapon, up to and including that from the
// last one given here; the zeros are put behind the price.
struct Step {
  E_EQUIP last;
  const char* price;
  const char* zeros;
  const char* attack;
};
constexpr Step steps[] = {
    {67, "6", "", "3"},      {75, "36", "", "15"},    {81, "1", "00", "20"},        {88, "5000", "", "20"},
    {91, "50000", "", "50"}, {98, "1", "0000", "20"}, {999999, "1", "00000", "50"},
};

// More than any table holds: a damaged save must not keep the formulas busy for minutes.
constexpr E_EQUIP highestWeapon = 9999;

const Step& stepFrom(E_EQUIP weapon) {
  // The search leaves out the last entry, so a weapon above all bounds gets that entry and not an
  // end iterator. Weapon 67 still uses the first entry, 68 the second.
  return *std::find_if(std::begin(steps), std::end(steps) - 1,
                       [&](const Step& step) { return weapon <= step.last; });
}

std::string nextPrice(E_PLACE place, std::string price, E_EQUIP weapon) {
  if (place == E_PLACE::DEVIL) return TovUtils::bigMulNum(std::move(price), "5");
  if (place != E_PLACE::NORMAL) return price;
  const Step& step = stepFrom(weapon);
  // Appending zeros multiplies by a power of ten: from weapon 80 on, a price of 500 becomes 50000.
  return TovUtils::bigMulNum(std::move(price), step.price) + step.zeros;
}

}  // namespace

std::string GameData::GetEquipUpgradeMoney(E_PLACE place, E_EQUIP weapon, int level) {
  weapon = std::clamp(weapon, 1, highestWeapon);
  auto& kept = _weaponMoney[place];
  const bool isKeptLevel = level >= 0 && level < static_cast<int>(stWeaponMoney().prices.size());
  const auto found = kept.find(weapon);
  // A level outside the kept range is worked out below, where a negative one counts as 0.
  if (found != kept.end() && isKeptLevel) return found->second.prices[level];

  E_EQUIP reached = 1;
  std::string base = "100";
  if (const auto before = kept.find(weapon - 1); before != kept.end()) {
    reached = weapon - 1;
    // Level 0 adds no step, so its price is the base, and a kept neighbour saves the walk up from
    // weapon 1.
    base = before->second.prices[0];
  }
  for (; reached < weapon; ++reached) base = nextPrice(place, std::move(base), reached);

  // Times 5 with one digit dropped is half the base: a base of 100 gives a step of 50, so level 3
  // costs 250. In the devil world the step is a fifth.
  const std::string step =
      TovUtils::dropDigits(TovUtils::bigMulNum(base, place == E_PLACE::DEVIL ? "2" : "5"), 1);
  const auto priceAt = [&](int level) {
    return TovUtils::bigAddNum(base, TovUtils::bigMulNum(step, TovUtils::toString(std::max(level, 0))));
  };
  stWeaponMoney& money = kept[weapon];
  for (size_t i = 0; i < money.prices.size(); ++i) money.prices[i] = priceAt(static_cast<int>(i));
  return priceAt(level);
}

std::string GameData::GetEquipAttack(E_PLACE place, E_EQUIP weapon, int level, int honor) {
  weapon = std::min(weapon, highestWeapon);
  // Cleared before the comparison, so that devil calls differing just in honor share the
  // remembered answer.
  if (place == E_PLACE::DEVIL) honor = 0;
  const LastAttack& last = _lastAttack;
  if (!last.attack.empty() && last.place == place && last.weapon == weapon && last.level == level &&
      last.honor == honor)
    return last.attack;

  std::string attack = place == E_PLACE::DEVIL ? "10" : "50";
  for (E_EQUIP i = 1; i < weapon; ++i)
    attack = TovUtils::bigMulNum(std::move(attack), place == E_PLACE::DEVIL ? "5" : stepFrom(i).attack);
  if (level >= 1) {
    // Weapon 1 in the normal world at level 3 with honor 2 has 4 levels: 50 * 2 * 4 is 400, one
    // digit less is 40, and the attack is 90.
    const std::string levels = TovUtils::toString(int64_t{level} + honor - 1);
    const std::string bonus =
        TovUtils::dropDigits(TovUtils::bigMulNum(TovUtils::bigMulNum(attack, "2"), levels), 1);
    attack = TovUtils::bigAddNum(std::move(attack), bonus);
  }
  _lastAttack = {place, weapon, level, honor, attack};
  return attack;
}
