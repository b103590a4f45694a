/*
 * Works out how many keys a prestige or a kill in the prison brings. Most amounts are decimal
 * strings, and a percentage of one is taken by multiplying and then dropping digits. The normal
 * world starts from its floor, adds the golden keys and passes the sum through costumes, pet,
 * stone, town, spirit, relics and raid, with the booster last. The devil world needs its floor and
 * one option of the equipment. A prison kill starts from a table and shares the golden keys and
 * the stone with the normal world. Costume bonuses stand in two tables that factorOf evaluates.
 */
#include <algorithm>
#include <cmath>
#include <iterator>
#include <limits>

#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/home/TownManager.h"
#include "game/pets/PetManager.h"
#include "game/player/GameData.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

using enum CostumeManager::Part;

// Dropping two digits divides by 100 and loses the fraction: 250 keys at 120 percent are 30000,
// which becomes 300.
std::string percentOf(const std::string& keys, const std::string& percent) {
  return TovUtils::dropDigits(TovUtils::bigMulNum(keys, percent), 2);
}

std::string percentOf(const std::string& keys, double percent) {
  return percentOf(keys, TovUtils::doubleToString(percent));
}

// The same with one digit: 250 keys and 3 tenths are 750, which becomes 75.
std::string tenthsOf(const std::string& keys, const char* tenths) {
  return TovUtils::dropDigits(TovUtils::bigMulNum(keys, tenths), 1);
}

// --- What the floors are worth
// ------------------------------------------------------------------------------

// By how much a floor raises the keys, up to the last floor with this rate.
struct Rate {
  int last;
  float rate;
};
// The rows must rise by their last floor, because keysAt walks through them once. The normal rates
// end at 150000, the highest floor that counts; the last devil rate has no end.
constexpr Rate normalRates[] = {{300, 0.02f}, {400, 0.01f}, {600, 0.005f}, {150000, 0.004f}};
constexpr Rate devilRates[] = {{150, 0.02f}, {300, 0.01f}, {std::numeric_limits<int>::max(), 0.005f}};

// Raises the keys floor by floor, with each step taken from the sum so far. Up to floor 100 the
// result is 100; at 2 percent, floor 101 gives 102 and floor 102 gives 104.04.
template <size_t Count>
double keysAt(int floor, const Rate (&rates)[Count]) {
  double keys = 100;
  int i = 100;
  for (const Rate& rate : rates) {
    // The counter runs on from one rate to the next. The step from floor 300 to 301 still uses the
    // first normal rate, and the one after it the second.
    for (; i < floor && i <= rate.last; ++i) keys += keys * rate.rate;
  }
  return keys;
}

// --- Bonuses
// ------------------------------------------------------------------------------------------------

bool wears(E_COSTUME part, E_COSTUME_IDX costume) {
  return CostumeManager::getInstance()->isEquip(part, costume);
}

bool hasSet(E_COSTUME_IDX set) {
  return CostumeManager::getInstance()->isExist(SETITEM, set);
}

bool isFrom(int floor) {
  return UserInfo::getInstance()->isFloorCheck(floor, true);
}

bool isUpTo(int floor) {
  return UserInfo::getInstance()->isFloorCheck(floor, false);
}

bool isInPrisonUpTo(int kills) {
  return UserInfo::getInstance()->isMeterCheck(kills);
}

bool hasKeyBooster() {
  // This buff counts charges and not seconds, so one charge left is enough.
  return UserInfo::getInstance()->getBuffTime(3) >= 1;
}

// Shares of a factor that depend on what the player has.

double revivalStack1() {
  return UserInfoStack::getInstance()->getRevivalKeyBuff1();
}

double revivalStack2() {
  return UserInfoStack::getInstance()->getRevivalKeyBuff2();
}

double goldDigits() {
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  // Half a percent for each digit of the gold, so an amount of 100 digits gives 0.5. Jewel 23 has
  // the length taken from another count.
  return 0.005f * (wears(JEWEL, 23) ? money->getGoldLength() : money->getGold().size());
}

double keyDigits() {
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  // One percent for each digit of the keys, twice the share that gold gives.
  return 0.01f * (wears(JEWEL, 23) ? money->getKeyLength() : money->getKey().size());
}

double ownedCapes() {
  return 0.005f * CostumeManager::getInstance()->getExistTypeCount(CAPE);
}

double legendBody() {
  const int level = CostumeManager::getInstance()->getLegendLevel(BODY);
  return GameData::getInstance()->GetCostumeLegendEffect(BODY, level);
}

// Raises a factor by a part of itself, and where more is given, that many times.
struct Bonus {
  // Both functions are called anew whenever factorOf runs, so the tables can be constant while
  // costumes, floor and buffs change.
  bool (*applies)();
  double part;
  double (*times)() = [] { return 1.0; };
};

// Rows with a part of 1 take their whole share from the function at the end. Body costumes 6, 15
// and 17 count here only together with head 39, while prisonBonuses gives the same shares without
// it.
constexpr Bonus revivalBonuses[] = {
    {[] { return isUpTo(1000) && wears(HEAD, 5); }, 0.5},
    {[] { return isFrom(1001) && wears(HEAD, 4); }, 0.2},
    {[] { return isFrom(2001) && wears(CAPE, 19); }, 0.25},
    {[] { return isUpTo(2000) && wears(HEAD, 21); }, 0.5},
    {[] { return isFrom(3001) && wears(CAPE, 21); }, 0.3},
    {[] { return wears(HEAD, 17); }, 0.05, revivalStack1},
    {[] { return wears(HAND, 35); }, 0.005, revivalStack2},
    {[] { return wears(HAND, 22); }, 1, goldDigits},
    {[] { return wears(CAPE, 29) && isUpTo(3000) && hasKeyBooster(); }, 0.3},
    {[] { return wears(BODY, 34) && isUpTo(5000); }, 0.3},
    {[] { return wears(JEWEL, 7); }, 1, ownedCapes},
    {[] { return wears(HEAD, 39) && wears(BODY, 6); }, 0.2f},
    {[] { return wears(HEAD, 39) && wears(HEAD, 13); }, 0.2f},
    {[] { return wears(HEAD, 39) && wears(BODY, 15); }, 0.3f},
    {[] { return wears(HEAD, 39) && wears(BODY, 17); }, 0.4f},
    {[] { return wears(BODY, 40); }, 1, legendBody},
    {[] { return hasSet(16); }, 1, keyDigits},
    {[] { return CostumeManager::getInstance()->getLegendCount() >= 4; }, 0.5},
};

constexpr Bonus prisonBonuses[] = {
    {[] { return wears(BODY, 6); }, 0.2f},
    {[] { return wears(HEAD, 13) && isInPrisonUpTo(1000); }, 0.2f},
    {[] { return wears(BODY, 15); }, 0.3f},
    {[] { return wears(BODY, 17); }, 0.4f},
    {[] { return wears(FOOT, 34) && isInPrisonUpTo(5000); }, 0.3},
};

template <size_t Count>
double factorOf(const Bonus (&bonuses)[Count]) {
  double factor = 1;
  for (const Bonus& bonus : bonuses) {
    // The bonuses compound: parts of 0.5 and 0.2 give 1.5 and then 1.8, not 1.7. With none the
    // factor stays 1. The last function is called only if the bonus applies.
    if (bonus.applies()) factor += factor * bonus.part * bonus.times();
  }
  return factor;
}

// The town's villa, with what raises its level.
double townPercent() {
  const UserInfo* user = UserInfo::getInstance();
  const TownManager* town = TownManager::getInstance();
  // Sets, a pet and a relic add levels, not percent. The effect is looked up once, for the sum of
  // the levels.
  int level = town->getTownLevel(TownManager::VILLA);
  if (hasSet(5)) level += 7;
  if (hasSet(28)) level += user->getPetLevel(E_PLACE::NORMAL, 2);
  const int relicLevel = user->getRelicLevel(E_PLACE::NORMAL, 9);
  level += static_cast<int>(GameData::getInstance()->GetRelicEffect(9, relicLevel));
  return town->getTownEffect(TownManager::VILLA, level);
}

double adventureRelicPercent() {
  // Starts at 100 so that without relics the keys stay as they are. The effects are added, not
  // compounded: 10 and 5 give 115.
  double percent = 100;
  for (const E_ADVENTURE_PROPERTY_TYPE property : {34, 37, 40, 43})
    percent += AdventureRelicManager::getInstance()->getRelicTotalEffect(property);
  return percent;
}

// What a kill in the prison gives at first, every 20 kills anew.
constexpr const char* prisonKeys[] = {"36",   "65",   "117",  "210",   "378",   "680",   "1224", "2204",
                                      "3526", "5642", "8463", "10156", "10968", "11517", "11862"};
// Kills beyond this one bring as much as this one.
constexpr int lastPrisonKill = 26500;
constexpr const char* mostPrisonKeys = "9200000000000000000";

}  // namespace

std::string GameData::GetPrestigeKey(E_PLACE place, int floor) {
  if (place == E_PLACE::NORMAL) return GetPrestigeKeyNormal(place, floor);
  if (place == E_PLACE::DEVIL) return GetPrestigeKeyDevil(place, floor);
  // The prison has no prestige keys here; its kills are paid through GetDungeonEarnKey.
  return "0";
}

std::string GameData::GetPrestigeKeyNormal(E_PLACE place, int floor) {
  const UserInfo* user = UserInfo::getInstance();
  const double moreFloors =
      GetArtifactEffect(11, user->getArtifactLevel(place, 11), user->getArtifactReinforce(place, 11));
  // Extra floors count whole, and a negative effect counts as none. Floor 149990 with 25.7 more
  // would be 150015 and is held at 150000, where the normal rates end.
  const double reached = std::min(floor + std::trunc(std::max(moreFloors, 0.0)), 150000.0);
  std::string keys = TovUtils::doubleToString(keysAt(static_cast<int>(reached), normalRates));
  // Golden keys join before the factors, so everything below raises them too.
  keys = TovUtils::bigAddNum(keys, GetPrestigeGoldenKeyNormal(keys));

  double factor = factorOf(revivalBonuses);
  const int petReinforce = user->getPetReinforceLevel(E_PLACE::NORMAL, 5);
  const double petFactor = PetManager::getInstance()->getPetReinforceEffect(E_PLACE::NORMAL, 5, petReinforce);
  // An effect of 0 would wipe out the keys, so it is passed over. Otherwise it is a plain factor,
  // where 1 changes nothing.
  if (petFactor > 0) factor *= petFactor;
  keys = percentOf(keys, factor * 100);

  // The stone's effect is the whole percentage, of which 100 changes nothing. The town's, on the
  // next line, is an extra that is added to the keys. Since fractions are lost at each step, a
  // changed order can change the result.
  keys = percentOf(keys, GetEnchantStoneEffect(3, 0, false));
  keys = TovUtils::bigAddNum(keys, percentOf(keys, townPercent()));
  keys = WeaponSpiritManager::getInstance()->getSpiritCalculation(
      std::move(keys), WeaponSpiritManager::E_EFFECT_TYPE::KEY, false);
  keys = percentOf(keys, adventureRelicPercent());
  keys = percentOf(keys, static_cast<float>(100 + NewRaidManager::getInstance()->getAccrueEffect(
                                                      E_RAID_ACCRUE_EFFECT_TYPE::KEY)));
  // Added last, so the booster's share is taken from the keys with the other bonuses already in
  // them.
  return TovUtils::bigAddNum(keys, GetPrestigeBonusKeyNormal(keys));
}

std::string GameData::GetPrestigeKeyDevil(E_PLACE, int floor) {
  // Below floor 100 the devil world gives nothing, though keysAt would return 100.
  if (floor < 100) return "0";
  constexpr E_EQUIP_TYPE body = 2;
  const UserInfo* user = UserInfo::getInstance();
  const int percent =
      GetEquipOptionTotalRateDevil(body, user->getEquipDevil(body), user->getEquipLevelDevil(body), 5);
  double keys = keysAt(floor, devilRates);
  // The option is a percentage on top: 100 keys with 20 percent become 120. This sum stays a
  // double until the end and gets none of the bonuses of the normal world.
  keys += keys * percent * 0.01;
  return TovUtils::doubleToString(keys);
}

// Returns just the extra keys, which the callers add to their own.
std::string GameData::GetPrestigeGoldenKeyNormal(const std::string& keys) {
  const UserInfo* user = UserInfo::getInstance();
  const auto effectOf = [&](E_ARTIFACT artifact, int moreLevels) {
    return GetArtifactEffect(artifact, user->getArtifactLevel(E_PLACE::NORMAL, artifact) + moreLevels,
                             user->getArtifactReinforce(E_PLACE::NORMAL, artifact));
  };
  // Set 6 counts as ten more levels of the artifact of keys.
  const double golden = effectOf(9, hasSet(6) ? 10 : 0);
  if (golden <= 0) return "0";
  const double more = effectOf(10, 0);
  if (more <= 0) return percentOf(keys, golden);
  // The second artifact raises the percentage of the first. With 1000 keys, 50 and 20 percent, the
  // sum is 6000, a percentage times 100; the product 6000000 loses two digits twice and leaves
  // 600, which is 60 percent.
  return TovUtils::dropDigits(percentOf(keys, golden * more + golden * 100), 2);
}

std::string GameData::GetPrestigeBonusKeyNormal(const std::string& keys) const {
  if (!hasKeyBooster()) return "0";
  // Three tenths of the keys, or six with body costume 23: 1000 keys bring 300 or 600 more.
  return tenthsOf(keys, wears(BODY, 23) ? "6" : "3");
}

std::string GameData::GetDungeonEarnKey(int meter) {
  // A count of 0 or less is treated as the first kill.
  const int kill = std::clamp(meter, 1, lastPrisonKill);
  // Kills 1 to 20 are step 0, and kill 21 begins step 1.
  const int step = (kill - 1) / 20;
  const int lastStep = static_cast<int>(std::size(prisonKeys)) - 1;
  std::string keys = prisonKeys[std::min(step, lastStep)];
  // The table ends with step 14, kill 300. From there each step adds 3 percent to the last entry,
  // compounded: kill 321 is step 16 and gets 106.09 percent of it.
  if (step > lastStep) keys = percentOf(keys, std::pow(1.03, step - lastStep) * 100);
  // Half as much again, without any condition.
  keys = TovUtils::bigAddNum(keys, tenthsOf(keys, "5"));
  keys = TovUtils::bigAddNum(keys, GetPrestigeGoldenKeyNormal(keys));
  // Only whole percent count. The small addition keeps a product that comes out as 155.99999 from
  // being cut to 155 instead of 156.
  keys = percentOf(keys, std::trunc(factorOf(prisonBonuses) * 100 + 0.01f));
  keys = percentOf(keys, GetEnchantStoneEffect(3, 0, false));
  // The limit is applied after the last bonus, so none can lift the result above it.
  return TovUtils::compareStr(keys, mostPrisonKeys) ? mostPrisonKeys : keys;
}
