/*
 * Computes the keys for a revival and for kills in the prison. A curve over the floors, or a table
 * over the kills, gives the base, and golden keys, costumes, stones and other sources raise it one
 * after another. Normal and prison amounts are carried as decimal text, while the devil place
 * stays with a double until the end. The golden and booster methods return only the extra keys,
 * which the caller adds. The order of the steps matters, since each one works on the result so far
 * and some cut off fractions.
 */
#include <algorithm>
#include <cmath>
#include <iterator>
#include <limits>

#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/home/town/TownManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/Bonus.h"
#include "game/player/formulas/BuffFactors.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

using enum CostumeManager::Part;

// Row 3 of the stone table: one percent for each stone, compounded.
constexpr E_ENCHANT_STONE keyStone = 3;

// --- What the floors are worth ---------------------------------------------------------------------------

// By how much a floor raises the keys, up to the last floor with this rate.
struct Rate {
  // This floor is included: the step from 300 to 301 still has the rate that ends at 300.
  int last;
  float rate;
};
// Floors above this one count as this one, in the normal and the devil place alike.
constexpr int lastFloor = 150000;
constexpr Rate normalRates[] = {{300, 0.02f}, {400, 0.01f}, {600, 0.005f}, {lastFloor, 0.004f}};
// The last rate has no end of its own, so only the floor asked for stops it.
constexpr Rate devilRates[] = {{150, 0.02f}, {300, 0.01f}, {std::numeric_limits<int>::max(), 0.005f}};

// An absence asks for thousands of floors in their order, so each answer goes on from the last one.
class Curve {
 public:
  explicit Curve(std::span<const Rate> rates) : _rates(rates) {}

  // Starts with 100 keys at floor 100, so floor 102 gives 100 * 1.02 * 1.02 = 104.04. Rates
  // already used up are passed over, since _floor is beyond their end. A floor below the last one
  // asked for starts the curve anew, and floors below 100 give the first 100 keys.
  double keysAt(int floor) {
    if (floor < _floor) *this = Curve(_rates);
    for (const Rate& rate : _rates) {
      for (; _floor < floor && _floor <= rate.last; ++_floor) _keys += _keys * rate.rate;
    }
    return _keys;
  }

 private:
  // This is only a view, so the table of rates has to outlive the curve.
  std::span<const Rate> _rates;
  int _floor = 100;
  double _keys = 100;
};

// What a kill in the prison gives, rising every 20 kills; after the last one by 3 percent each time.
constexpr const char* prisonKeys[] = {"36",   "65",   "117",  "210",   "378",   "680",   "1224", "2204",
                                      "3526", "5642", "8463", "10156", "10968", "11517", "11862"};
// Further kills earn the same as this one.
constexpr int lastKill = 26500;
constexpr const char* mostPrisonKeys = "9200000000000000000";

// --- Bonuses ---------------------------------------------------------------------------------------------

int revivalStack1(const HeroStats& hero) {
  return hero.stack.getRevivalKeyBuff1();
}

int revivalStack2(const HeroStats& hero) {
  return hero.stack.getRevivalKeyBuff2();
}

// For bonuses that need a second costume besides the one their row names.
template <E_COSTUME part, E_COSTUME_IDX number>
bool alsoHas(const HeroStats& hero) {
  return hero.has(part, number);
}

// A row names its costume, then the conditions, if there are any, and the amount. The last row
// names no costume and asks for four legend parts instead.
constexpr Bonus revivalBonuses[] = {
    {HEAD, 5, floorUpTo<1000>, more(0.5)},
    {HEAD, 4, floorFrom<1001>, more(0.2)},
    {CAPE, 19, floorFrom<2001>, more(0.25)},
    {HEAD, 21, floorUpTo<2000>, more(0.5)},
    {CAPE, 21, floorFrom<3001>, more(0.3)},
    {HEAD, 17, more(0.05, revivalStack1)},
    {HAND, 35, more(0.005, revivalStack2)},
    {HAND, 22, more(0.005f, goldDigits)},
    {CAPE, 29,
     [](const HeroStats& hero) { return hero.floorUpTo(3000) && hero.buffTime(buff::keyBooster) >= 1; },
     more(0.3)},
    {BODY, 34, floorUpTo<5000>, more(0.3)},
    {JEWEL, 7, more(0.005f, costumeCount<CostumeManager::CAPE>)},
    {HEAD, 39, alsoHas<CostumeManager::BODY, 6>, more(0.2f)},
    {HEAD, 39, alsoHas<CostumeManager::HEAD, 13>, more(0.2f)},
    {HEAD, 39, alsoHas<CostumeManager::BODY, 15>, more(0.3f)},
    {HEAD, 39, alsoHas<CostumeManager::BODY, 17>, more(0.4f)},
    {BODY, 40, more(legendEffect<CostumeManager::BODY>)},
    {SETITEM, 16, more(0.01f, keyDigits)},
    {[](const HeroStats& hero) { return hero.costumes.getLegendCount() >= 4; }, more(0.5)},
};

constexpr Bonus prisonBonuses[] = {
    {BODY, 6, more(0.2f)},  {HEAD, 13, killsUpTo<1000>, more(0.2f)}, {BODY, 15, more(0.3f)},
    {BODY, 17, more(0.4f)}, {FOOT, 34, killsUpTo<5000>, more(0.3)},
};

double adventureRelicPercent() {
  // The base of 100 is included, so relics without an effect leave the keys as they are.
  double percent = 100;
  for (const E_ADVENTURE_PROPERTY_TYPE property : {34, 37, 40, 43})
    percent += AdventureRelicManager::getInstance()->getRelicTotalEffect(property);
  return percent;
}

std::string tenthsOf(const std::string& number, int tenths) {
  // Five tenths of 37 are 185 without its last digit, so 18; the fraction is lost.
  return TovUtils::dropDigits(TovUtils::bigMulNum(number, std::to_string(tenths)), 1);
}

}  // namespace

std::string GameData::GetPrestigeKey(E_PLACE place, int floor) {
  if (place == E_PLACE::NORMAL) return GetPrestigeKeyNormal(place, floor);
  if (place == E_PLACE::DEVIL) return GetPrestigeKeyDevil(place, floor);
  return "0";
}

std::string GameData::GetPrestigeKeyNormal(E_PLACE, int floor) {
  const HeroStats hero(E_PLACE::NORMAL);
  // Only whole floors count, and a negative effect can't take any away.
  const double moreFloors = std::trunc(std::max(hero.artifactEffect(artifact::extraFloors), 0.0));
  // Added and limited as a double, because an int could overflow before the limit took hold.
  const int reached = static_cast<int>(std::min<double>(floor + moreFloors, lastFloor));
  // Kept between calls, so that rising floors only cost the steps between them.
  static Curve curve(normalRates);
  std::string keys = TovUtils::doubleToString(curve.keysAt(reached));
  // Golden keys come in before the factors and so grow with them.
  keys = TovUtils::bigAddNum(keys, GetPrestigeGoldenKeyNormal(keys));

  double factor = withBonuses(1, revivalBonuses, hero);
  // An effect of 0 has to be left out, or it would wipe out all keys.
  if (const double pet = hero.petReinforce(pet::puriring); pet > 0) factor *= pet;
  scale(keys, factor);
  // Asks for the whole percentage, where 130 means times 1.3; the bonus form would lose the base.
  keys = percentOf(keys, GetEnchantStoneEffect(keyStone, 0, false));
  addPercent(keys, hero.townEffect(TownManager::VILLA));
  keys = WeaponSpiritManager::getInstance()->getSpiritCalculation(
      std::move(keys), WeaponSpiritManager::E_EFFECT_TYPE::KEY, false);
  keys = percentOf(keys, adventureRelicPercent());
  const double raid = NewRaidManager::getInstance()->getAccrueEffect(E_RAID_ACCRUE_EFFECT_TYPE::KEY);
  keys = percentOf(keys, static_cast<float>(100 + raid));
  // The booster takes its share of everything before it, so it has to come last.
  return TovUtils::bigAddNum(keys, GetPrestigeBonusKeyNormal(keys));
}

std::string GameData::GetPrestigeKeyDevil(E_PLACE, int floor) {
  // The curve would still give 100 keys below floor 100.
  if (floor < 100) return "0";
  constexpr E_EQUIP_TYPE body = 2;
  constexpr E_EQUIP_OPTION moreKeys = 5;
  const UserInfo* user = UserInfo::getInstance();
  // With all steps reached this option gives 70 percent, which turns 100 keys into 170.
  const int percent =
      GetEquipOptionTotalRateDevil(body, user->getEquipDevil(body), user->getEquipLevelDevil(body), moreKeys);
  static Curve curve(devilRates);
  double keys = curve.keysAt(std::min(floor, lastFloor));
  if (percent > 0) keys += keys * percent * 0.01;
  return TovUtils::doubleToString(keys);
}

std::string GameData::GetPrestigeGoldenKeyNormal(const std::string& keys) {
  const HeroStats hero(E_PLACE::NORMAL);
  // Set 6 counts as ten more levels of the artifact, so it has to be added before the effect is
  // worked out.
  const int level = cappedSum(hero.artifactLevel(artifact::keys), hero.has(SETITEM, 6) ? 10 : 0);
  const double golden = GetArtifactEffect(artifact::keys, level,
                                          hero.user.getArtifactReinforce(E_PLACE::NORMAL, artifact::keys));
  if (golden <= 0) return "0";
  const double others = hero.artifactEffect(artifact::keyOfKeys);
  if (others <= 0) return percentOf(keys, golden);
  // The second artifact raises the golden share itself. With golden at 50 and others at 20 this is
  // 50 * 20 + 50 * 100 = 6000, and dropping two digits makes it 60 percent of the keys.
  return TovUtils::dropDigits(percentOf(keys, golden * others + golden * 100), 2);
}

std::string GameData::GetPrestigeBonusKeyNormal(const std::string& keys) const {
  const HeroStats hero(E_PLACE::NORMAL);
  if (hero.buffTime(buff::keyBooster) < 1) return "0";
  // Only whole tenths count, so 25 percent would give 20.
  return tenthsOf(keys, buff::keyBoosterPercent(hero) / 10);
}

std::string GameData::GetDungeonEarnKey(int meter) {
  // Kills 1 to 20 are step 0 and kills 21 to 40 step 1. The clamp comes first, so the index can't
  // become negative.
  const int step = (std::clamp(meter, 1, lastKill) - 1) / 20;
  const int lastStep = static_cast<int>(std::size(prisonKeys)) - 1;
  std::string keys = prisonKeys[std::min(step, lastStep)];
  // Kill 321 is step 16, two past the end of the table: 11862 * 1.03^2, about 12584.
  if (step > lastStep) scale(keys, std::pow(1.03, step - lastStep));
  // Half as much again: the first 36 keys become 54.
  keys = TovUtils::bigAddNum(keys, tenthsOf(keys, 5));
  keys = TovUtils::bigAddNum(keys, GetPrestigeGoldenKeyNormal(keys));
  const double factor = withBonuses(1, prisonBonuses, HeroStats(E_PLACE::PRISON));
  // The small addition keeps a product such as 1.2999999 from being cut to 129 percent instead of
  // 130.
  keys = percentOf(keys, std::trunc(factor * 100 + 0.01f));
  keys = percentOf(keys, GetEnchantStoneEffect(keyStone, 0, false));
  return TovUtils::compareStr(keys, mostPrisonKeys) ? mostPrisonKeys : keys;
}
