/*
 * Carries out a revival of the normal world, from the player's choice to the saved result.
 * carryOut() reads the floor and works out the keys while the old life is still whole, then uses
 * up buffs, pays the rewards and takes the gems. Only after that does it reset the world, hand out
 * the costumes' gifts and count the life. Saving comes next, and achievements and analytics go
 * last. The helpers share no variables: they read and change the player's singletons directly, so
 * their order is part of the result.
 */
#include "game/stage/revive/Revival.h"
#include "game/player/Artifacts.h"

#include <algorithm>
#include <iterator>

#include "engine/store/Store.h"
#include "game/core/Settings.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/NewMarks.h"
#include "game/home/town/TownManager.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/save/DataManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/revive/ReviveRules.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

// The costume has to be worn; for the sets in ownsSet() it is enough to have them.
bool counts(E_COSTUME part, E_COSTUME_IDX number) {
  return CostumeManager::getInstance()->isEquip(part, number);
}

bool ownsSet(E_COSTUME_IDX number) {
  return CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, number);
}

bool isSpecial(const Revival& revival) {
  return revival.kind == revive::GREAT || revival.kind == revive::GRAND;
}

// --- What it pays -------------------------------------------------------------------------------

std::string times(std::string keys, int factor) {
  return TovUtils::bigMulNum(std::move(keys), std::to_string(factor));
}

// Each bonus applies to the sum so far. 1000 keys with a video at 10% become 1100, a great revival
// makes that 3300, and the two costumes add a fifth each, 660 and then 792, for 4752. The blessing
// and the equipment come on top. Keys are decimal strings of any length, so a tenth is taken by
// dropping the last digit, and a fifth by doubling first.
std::string keysOf(const Revival& revival, int floor) {
  std::string keys = GameData::getInstance()->GetPrestigeKey(place, floor);
  // The percentage is used in whole tenths, so adKeyPercent() has to stay a multiple of ten: 30
  // gives three times a tenth.
  if (revival.withAd)
    keys = TovUtils::bigAddNum(keys, times(TovUtils::dropDigits(keys, 1), revive::adKeyPercent() / 10));
  if (isSpecial(revival)) {
    keys = times(keys, revive::keyFactor(place, revival.kind));
    for (const bool addsAFifth : {counts(CostumeManager::FOOT, 27), counts(CostumeManager::HEAD, 6)}) {
      if (addsAFifth) keys = TovUtils::bigAddNum(keys, TovUtils::dropDigits(times(keys, 2), 1));
    }
  }
  return revive::withEquipment(times(keys, revive::blessingFactor()));
}

void payKeys(const std::string& keys) {
  UserInfoMoney::getInstance()->setKey(keys, true);
  if (TovUtils::compareStr(keys, DataManager::getHistoryData(E_HISTORY_DATA::HIGH_REWARD_KEY)))
    DataManager::setHistoryData(E_HISTORY_DATA::HIGH_REWARD_KEY, keys);
}

// A day has a limited number of fevers. When none is left the time is set to 0, so a fever of the
// old life doesn't run on.
void payFever() {
  UserInfo* user = UserInfo::getInstance();
  const int left = user->getFeverDay();
  user->setFeverTime(left > 0 ? static_cast<float>(revive::feverSeconds()) : 0);
  if (left > 0) user->setFeverDay(left - 1);
}

void payCubes(bool withAd) {
  UserInfo* user = UserInfo::getInstance();
  const int left = user->getCubeDay();
  const int cubes = revive::cubes();
  // A revival that would bring no cubes doesn't use up one of the day's turns either.
  if (left <= 0 || cubes <= 0) return;
  user->setCubeDay(left - 1);
  // The video doubles what the blessing has already raised: a gain of 2 becomes 10 under the
  // blessing and 20 with the video.
  UserInfoMoney::getInstance()->setCube(cubes * (withAd ? 2 : 1), true);
}

void payArtifactPoints(int floor) {
  const revive::Points points = revive::artifactPoints(floor);
  if (points.gain <= 0) return;
  UserInfoMoney::getInstance()->setPoint(points.gain, true);
  // Stores the new total, which artifactPoints() takes off the limit at the next revival.
  UserInfo::getInstance()->setArtifactPointGain(place, points.gained + points.gain);
}

// The gold that would be lost is shared among the buildings that can still grow.
void giveGoldToTown() {
  constexpr E_TOWN buildings[] = {TownManager::APARTMENT, TownManager::VILLA, TownManager::MANSION,
                                  TownManager::BUILDING};
  // The index is the number of buildings at their highest level. With none complete, each of the
  // four gets 25% of the gold; with two complete, the other two get 50% each. The fifth entry
  // keeps the index in range when all four are complete.
  constexpr int percentByComplete[] = {25, 33, 50, 100, 1};
  const std::string& gold = UserInfoMoney::getInstance()->getGold();
  // The share is counted in hundredths of the gold, and fewer than three digits hold no whole
  // hundredth.
  if (gold.size() < 3) return;
  TownManager* town = TownManager::getInstance();
  const auto complete = std::count_if(std::begin(buildings), std::end(buildings), [town](E_TOWN building) {
    return town->getTownLevel(building) >= town->getTownLevelMax(building);
  });
  const std::string share = times(TovUtils::dropDigits(gold, 2), percentByComplete[complete]);
  for (const E_TOWN building : buildings) town->onTownUpgrade(building, share);
}

// --- What it takes ------------------------------------------------------------------------------

void useUpBuffs() {
  // The amounts given to setBuffTime() here are changes: taking off all layers empties the stack,
  // and the booster loses a single charge.
  UserInfo* user = UserInfo::getInstance();
  if (const int layers = user->getBuffTime(buff::stack); layers > 0)
    user->setBuffTime(buff::stack, -layers, true);
  const bool isBoosted = user->getBuffTime(buff::keyBooster) > 0;
  if (isBoosted) user->setBuffTime(buff::keyBooster, -1, true);
  // Remembers that this revival was boosted. The charge is gone by now, so logEvents() can tell it
  // only from this flag.
  UserInfoStack::getInstance()->setReviveKeyBooster(isBoosted, true);
}

// Two sets give something back.
void chargeSpecial(const Revival& revival) {
  constexpr E_COSTUME_IDX setOfGems = 15, setOfPoints = 32;
  const bool isGrand = revival.kind == revive::GRAND;
  UserInfoMoney* money = UserInfoMoney::getInstance();
  // The price is taken in full and the sets pay separately: with the set of gems, a grand revival
  // comes to 1000 - 200 = 800 gems and a paid great one to 500 - 100 = 400.
  money->setGem(-revival.gems(), true);
  if (ownsSet(setOfGems)) money->setGem(isGrand ? 200 : 100, true);
  if (ownsSet(setOfPoints)) money->setPoint(isGrand ? 10 : 5, true);
  UserInfoStack* stack = UserInfoStack::getInstance();
  stack->setSetItemEffectIdx25Count(stack->getSetItemEffectIdx25Count() + 1, true);
}

// --- The next life ------------------------------------------------------------------------------

void resetWorld(int floor) {
  UserInfo* user = UserInfo::getInstance();
  UserInfoStack* stack = UserInfoStack::getInstance();
  // The start floor is worked out before anything is reset. It is 0 without the princess's help,
  // and resetNormal() gets that 0, while the floor itself never goes below 1.
  const int startFloor = stack->getPrincessEvolutionActive(place) ? revive::awakenedStartFloor(floor) : 0;
  user->resetNormal(startFloor);
  user->setFloor(place, std::max(startFloor, 1), true);
  user->setFloorCount(place, 1, false, true);
  user->setClimb(place, 1);
  Model::Monster::forgetSavedHp(place);
  stack->setQuest25Buff(0, true);
}

// Getter and setter are template arguments, so each pair becomes a plain function without
// parameters that fits CostumeGift::give.
template <auto get, auto set>
void raiseStack() {
  UserInfoStack* stack = UserInfoStack::getInstance();
  (stack->*set)((stack->*get)() + 1, true);
}

template <E_ARTIFACT_TYPE chain, int levels>
void raiseArtifact() {
  UserInfo::getInstance()->addHighArtifact(place, chain, levels);
}

// What a costume gives with each revival, or only with the great and the grand one.
struct CostumeGift {
  E_COSTUME part;
  E_COSTUME_IDX number;
  void (*give)();
  bool needsSpecial = false;
};
using Stack = UserInfoStack;
// Entries without the last value apply to each revival. Wearing several of these costumes gives
// several gifts, since carryOut() goes through the whole table.
constexpr CostumeGift costumeGifts[] = {
    {CostumeManager::FOOT, 5, [] { UserInfo::getInstance()->setBuffTime(buff::speed, 60, true); }},
    {CostumeManager::HEAD, 11, raiseStack<&Stack::getRevivalAttackBuff, &Stack::setRevivalAttackBuff>},
    {CostumeManager::HAND, 15, raiseStack<&Stack::getRevivalQuestBuff, &Stack::setRevivalQuestBuff>},
    {CostumeManager::HEAD, 17, raiseStack<&Stack::getRevivalKeyBuff1, &Stack::setRevivalKeyBuff1>},
    {CostumeManager::HAND, 35, raiseStack<&Stack::getRevivalKeyBuff2, &Stack::setRevivalKeyBuff2>},
    {CostumeManager::CAPE, 12, raiseArtifact<artifact::chain::criticalDamage, 2>},
    {CostumeManager::HAND, 12, raiseArtifact<artifact::chain::killGold, 2>},
    {CostumeManager::HAND, 6, raiseArtifact<artifact::chain::attack, 15>, true},
    {CostumeManager::CAPE, 10, raiseArtifact<artifact::chain::criticalDamage, 15>, true},
    {CostumeManager::FOOT, 6, raiseArtifact<artifact::chain::questGold, 10>, true},
    {CostumeManager::BODY, 10, raiseArtifact<artifact::chain::killGold, 15>, true},
    {CostumeManager::CAPE, 15,
     raiseStack<&Stack::getEnchantRevivalAttackBuff, &Stack::setEnchantRevivalAttackBuff>, true},
};

// --- Records ------------------------------------------------------------------------------------

void countLife(const Revival& revival) {
  // Runs after the reset and before the saving, so the new count is in the same save. The history
  // keeps grand revivals under REVIVAL_ADS and great ones, paid or free, under REVIVAL_GEM.
  UserInfo* user = UserInfo::getInstance();
  user->setRevival(place, user->getRevival(place) + 1);
  if (!isSpecial(revival)) return;
  const auto history =
      revival.kind == revive::GRAND ? E_HISTORY_DATA::REVIVAL_ADS : E_HISTORY_DATA::REVIVAL_GEM;
  DataManager::setHistoryData(history, DataManager::getHistoryDataInt(history) + 1);
}

void reportAchievements(int floor) {
  for (const char* setting : {"achievement_revivals_1", "achievement_revivals_2", "achievement_revivals_3"})
    TovGooglePlay::IncrementAchievement(Settings::text(setting), 1, 0);
  // This is the total and not a step of one, so countLife() must have added the present revival
  // already.
  const int lives = UserInfo::getInstance()->getRevival(place);
  for (const char* setting : {"achievement_lives_1", "achievement_lives_2"})
    TovGooglePlay::IncrementImmediateAchievement(Settings::text(setting), lives, 0);
  if (floor == revive::firstFloor) TovGooglePlay::award("achievement_revival_on_floor_100");
}

// Each revival logs one general event and one for its kind. A great one has separate events for
// free and paid.
void logEvents(const Revival& revival) {
  TovAnalyticsManager::LogEvent("z_rivival", false);
  const char* great = revival.isFree ? "z_rivival_x3_free" : "z_rivival_x3";
  const char* special = revival.kind == revive::GRAND ? "z_rivival_x5" : great;
  TovAnalyticsManager::LogEvent(isSpecial(revival) ? special : "z_rivival_x1", false);
  if (UserInfoStack::getInstance()->getReviveKeyBooster())
    TovAnalyticsManager::LogEvent("z_rivival_keyboost", false);
}

}  // namespace

int Revival::gems() const {
  // Only a great revival can be free; a grand one costs its price even if isFree is set.
  return kind == revive::GREAT && isFree ? 0 : revive::gemPrice(kind);
}

// The floor is read once at the start, since resetWorld() replaces it and the points, the start
// floor and the achievements still need the old one. The gold has to reach the town before the
// reset as well.
void Revival::carryOut() const {
  UserInfo* user = UserInfo::getInstance();
  const int floor = user->getFloor(place);
  // Before the key booster and the gems are gone, on which the keys depend.
  const std::string keys = keysOf(*this, floor);
  // The free revival is used up, so its count of videos starts again from zero.
  if (isFree) user->setRevivalAds(place, 0);
  useUpBuffs();
  payFever();
  payCubes(withAd);
  if (isSpecial(*this)) chargeSpecial(*this);
  payArtifactPoints(floor);
  payKeys(keys);
  giveGoldToTown();

  resetWorld(floor);
  // The gifts come after the reset, so they go to the new life.
  for (const CostumeGift& gift : costumeGifts) {
    if (counts(gift.part, gift.number) && (!gift.needsSpecial || isSpecial(*this))) gift.give();
  }
  countLife(*this);
  // The quest tab flashes until the player has begun one again.
  Store::setBoolean(newMark::quest, user->getHighestQuest(place) == 0);
  // Last, so that the whole revival reaches the disk in one write.
  DataManager::getInstance()->saveQuestTime(place);
  DataManager::getInstance()->saveAllData();
  reportAchievements(floor);
  logEvents(*this);
}
