/*
 * Holds the player's state for the side modes: monster souls, cubes, fever, enchant stones, buffs,
 * ad cooldowns, the home buildings and the mine. Getters clamp or combine the stored values, and
 * setters store them and ask DataManager to save when told to. Some setters take an amount to add
 * and others the new value, so check which one applies before calling. The mine's pickaxe effect
 * draws on artifacts, relics, costumes, pets and the newbie step together.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "engine/store/Store.h"
#include "game/core/CappedSum.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shop/CashManager.h"

namespace {

constexpr int maxSouls = 300;
constexpr int maxSoulLevel = 3;
constexpr int maxBuffStack = 5;
// This stone has only a second store, and the overall count weighs it differently from the others.
constexpr E_ENCHANT_STONE newStone = 4;

// Cooldowns end at 0.
template <int first, int last>
void addTime(Slots<int, first, last>& times, int slot, int add) {
  // The amount may be negative: 10 with -30 added ends at 0, not at -20.
  times.set(slot, std::max(cappedSum(times.get(slot), add), 0));
}

// Whether any was still running.
template <int first, int last>
bool countDown(Slots<int, first, last>& times) {
  // Becomes true also when a slot goes from 1 to 0, so the caller saves that last step too.
  bool any = false;
  for (int slot = first; slot <= last; ++slot) {
    // Slots that have run out are skipped, so they can't sink below 0.
    if (times.get(slot) <= 0) continue;
    times.set(slot, times.get(slot) - 1);
    any = true;
  }
  return any;
}

template <class Levels>
int countOf(const Levels& levels, int level) {
  return static_cast<int>(std::count(levels.begin(), levels.end(), level));
}

}  // namespace

int UserInfo::getMonsterSoul(int monster) const {
  return _monsterSoul.get(monster);
}

void UserInfo::setMonsterSoul(int monster, int souls, bool save) {
  _monsterSoul.set(monster, souls);
  if (save) DataManager::getInstance()->saveAllData();
}

// Souls above 300 are passed on as pieces. With 290 held and 25 added the total is 315, so 15 go
// to UserInfoMoney and 300 are kept. The min matters when more than 300 were held already: then no
// more than the newly added souls are passed on.
void UserInfo::addMonsterSoul(int monster, int count, bool save) {
  const int total = cappedSum(getMonsterSoul(monster), count);
  if (total > maxSouls) UserInfoMoney::getInstance()->setMonsterSoulPiece(std::min(count, total - maxSouls));
  // An id without a slot stops here, after any surplus has been handed over.
  if (!_monsterSoul.has(monster)) return;
  setMonsterSoul(monster, std::min(total, maxSouls), save);
}

// A stored level above 3 reads as 3, which also keeps addMonsterSoulLevel from climbing past it.
int UserInfo::getMonsterSoulLevel(int monster) const {
  return std::min(_monsterSoulLevel.get(monster), maxSoulLevel);
}

void UserInfo::addMonsterSoulLevel(int monster) {
  setMonsterSoulLevel(monster, std::min(getMonsterSoulLevel(monster) + 1, maxSoulLevel), true);
}

void UserInfo::setMonsterSoulLevel(int monster, int level, bool save) {
  _monsterSoulLevel.set(monster, level);
  if (save) DataManager::getInstance()->saveAllData();
}

int UserInfo::getMonsterSoulLevel1Count() const {
  return countOf(_monsterSoulLevel, 1);
}

int UserInfo::getMonsterSoulLevel2Count() const {
  return countOf(_monsterSoulLevel, 2);
}

int UserInfo::getMonsterSoulLevel3Count() const {
  return countOf(_monsterSoulLevel, 3);
}

int UserInfo::getCubeDay() const {
  return Saved::integer("k_bz", 3);
}

// Capped at 3 when stored, unlike the fever day below, which is stored as given.
void UserInfo::setCubeDay(int day) {
  Saved::set("k_bz", std::min(day, 3));
}

// One of the four artifacts at 99999 is enough.
bool UserInfo::areCubesOpen() const {
  constexpr int enough = 99999;
  for (const E_ARTIFACT opener :
       {artifact::attack, artifact::criticalDamage, artifact::questGold, artifact::killGold}) {
    if (getArtifactLevel(E_PLACE::NORMAL, opener) >= enough) return true;
  }
  return false;
}

int UserInfo::getCubeLeewayPercent() const {
  return CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, 8) ? 35 : 30;
}

// The floor from which cubes are gained, a share below the normal record. A record of 10000 gives
// 7000, or 6500 with costume set 8. The 64-bit record keeps the product from overflowing, and the
// division rounds the leeway down: 999 gives 999 - 299 = 700.
int UserInfo::getCubeFloor() const {
  const int64_t record = getHighFloor(E_PLACE::NORMAL);
  return static_cast<int>(record - record * getCubeLeewayPercent() / 100);
}

// One cube, one more per full 500 floors and one per reinforced artifact. Floor 2300 with three
// such artifacts gives 4 + 1 + 3 = 8. The gain is 0 while cubes are closed or the player stands
// below getCubeFloor.
int UserInfo::getCubeTotalGain() const {
  const int floor = getFloor(E_PLACE::NORMAL);
  if (!areCubesOpen() || floor < getCubeFloor()) return 0;
  // Counts entries whose artifact has a slot in _artifactLevel, whatever their reinforce level is.
  const auto reinforced =
      std::count_if(_artifactReinforce.begin(), _artifactReinforce.end(),
                    [this](const auto& entry) { return _artifactLevel.has(entry.first); });
  return floor / 500 + 1 + static_cast<int>(reinforced);
}

int UserInfo::getFeverDay() const {
  return Saved::integer("k_by", 3);
}

void UserInfo::setFeverDay(int day) {
  Saved::set("k_by", day);
}

// Replaces the time, whereas setBuffTime adds to it.
void UserInfo::setItemFeverTime(float seconds, bool save) {
  _itemFeverTime = seconds;
  if (save) DataManager::getInstance()->saveBuffTime();
}

void UserInfo::setItemFeverCount(int count, bool save) {
  _itemFeverCount = count;
  if (save) DataManager::getInstance()->saveBuffTime();
}

// Kind 1 is the first store, kind 2 the second and kind 0 their sum. Other kinds give 0.
int UserInfo::getEnchantStoneCount(E_STONE_TYPE kind, E_ENCHANT_STONE stone) const {
  const int first = stone == newStone ? 0 : _stoneFirst.get(stone);
  const int second = _stoneSecond.get(stone);
  switch (kind) {
    case 0:
      return cappedSum(first, second);
    case 1:
      return first;
    case 2:
      return second;
    default:
      return 0;
  }
}

// Kind 0 is a sum and can't be set, so it changes neither store.
void UserInfo::setEnchantStoneCount(E_STONE_TYPE kind, E_ENCHANT_STONE stone, int count, bool save) {
  if (kind == 1) _stoneFirst.set(stone, count);
  if (kind == 2) _stoneSecond.set(stone, count);
  if (save) DataManager::getInstance()->saveAllData();
}

// The storage grows by the change in the overall count, not by the stones given. Three new stones
// on top of four lift 4 / 6 = 0 to 7 / 6 = 1, so the storage gains 1. The count before must
// therefore be taken ahead of the change, and the one save at the end covers both values.
void UserInfo::giveEnchantStones(E_ENCHANT_STONE stone, int count) {
  const int before = getEnchantStoneAllCount();
  _stoneSecond.set(stone, cappedSum(_stoneSecond.get(stone), count));
  setEnchantStoneStorage(cappedSum(_stoneStorage, getEnchantStoneAllCount() - before), true);
}

int UserInfo::getEnchantStoneAllCount() const {
  // Six of the new stone count as one.
  int count = getEnchantStoneCount(0, newStone) / 6;
  for (E_ENCHANT_STONE stone = 1; stone < newStone; ++stone)
    count = cappedSum(count, getEnchantStoneCount(0, stone));
  return count;
}

void UserInfo::setEnchantStoneStorage(int size, bool save) {
  _stoneStorage = size;
  if (save) DataManager::getInstance()->saveAllData();
}

int UserInfo::getBuffTime(E_BUFF_TYPE buff) const {
  const int time = std::max(_buffTime.get(buff), 0);
  return buff == buff::stack ? std::min(time, maxBuffStack) : time;
}

// Adds to the time left. A negative stored time counts as 0 first, so -8 with 10 added gives 10
// rather than 2. The stacking buff ends at 5 at most: 4 and 3 more make 5.
void UserInfo::setBuffTime(E_BUFF_TYPE buff, int add, bool save) {
  const int time = std::max(cappedSum(std::max(_buffTime.get(buff), 0), add), 0);
  _buffTime.set(buff, buff == buff::stack ? std::min(time, maxBuffStack) : time);
  if (save) DataManager::getInstance()->saveBuffTime();
}

// Only the stacking buff can be hidden, and it shows until the player turns it off.
bool UserInfo::getBuffVisible(E_BUFF_TYPE buff) const {
  return buff != buff::stack || Store::boolean("k_vhb", true);
}

void UserInfo::setBuffVisible(E_BUFF_TYPE buff, bool visible) {
  if (buff == buff::stack) Store::setBoolean("k_vhb", visible);
}

bool UserInfo::getAdsFree() const {
  return CashManager::getInstance()->getAdsfreeTime() > 0;
}

int UserInfo::getAdsTime(E_SHOP_ADS slot) const {
  return _adsTime.get(slot);
}

void UserInfo::setAdsTime(E_SHOP_ADS slot, int add, bool save) {
  addTime(_adsTime, slot, add);
  if (save) DataManager::getInstance()->saveAdsTime();
}

// Takes one off each running slot and saves only when at least one was running, so idle ticks cost
// no write.
void UserInfo::setTimeAdsAllMinus() {
  if (countDown(_adsTime)) DataManager::getInstance()->saveAdsTime();
}

int UserInfo::getMyhomeLevel(int building) const {
  return _myhomeLevel.get(building);
}

void UserInfo::setMyhomeLevel(int building, int level, bool save) {
  _myhomeLevel.set(building, level);
  if (save) DataManager::getInstance()->saveMyhomeLevel();
}

int UserInfo::getMyhomeWatchcount(int building) const {
  return _myhomeWatchcount.get(building);
}

void UserInfo::setMyhomeWatchcount(int building, int count, bool save) {
  _myhomeWatchcount.set(building, count);
  if (save) DataManager::getInstance()->saveMyhomeWatchcount();
}

int UserInfo::getMyhomeAdsTime(int building) const {
  return _myhomeAdsTime.get(building);
}

void UserInfo::setMyhomeAdsTime(int building, int add, bool save) {
  addTime(_myhomeAdsTime, building, add);
  if (save) DataManager::getInstance()->saveMyhomeAdsTime();
}

void UserInfo::setTimeMyhomeAdsAllMinus() {
  if (countDown(_myhomeAdsTime)) DataManager::getInstance()->saveMyhomeAdsTime();
}

// The minerals from 7 on share one place in the mine.

double UserInfo::getMineTime(E_MINERAL mineral) const {
  return _mineTime.get(std::min(mineral, _mineTime.last));
}

void UserInfo::setMineTime(E_MINERAL mineral, double seconds, bool save) {
  _mineTime.set(std::min(mineral, _mineTime.last), seconds);
  if (save) DataManager::getInstance()->saveMine();
}

int UserInfo::getMineBuyMineral(E_MINERAL mineral) const {
  return _mineBought.get(std::min(mineral, _mineBought.last));
}

void UserInfo::setMineBuyMineral(E_MINERAL mineral, int count, bool save) {
  _mineBought.set(std::min(mineral, _mineBought.last), count);
  if (save) DataManager::getInstance()->saveMine();
}

// Counts are kept under the mineral's own number, without the shared last place that times and
// purchases use.
int UserInfo::getMineMineralCount(E_MINERAL mineral) const {
  return _mineral.get(mineral);
}

void UserInfo::setMineMineralCount(E_MINERAL mineral, int count, bool save) {
  // Stays just under the largest 32-bit int, 2147483647.
  constexpr int most = 2100000000;
  _mineral.set(mineral, std::min(count, most));
  if (save) DataManager::getInstance()->saveMine();
}

// Level 0 stands for the player's own pickaxe level; another value asks for the effect at that
// level. The bonuses build on one another, so their order matters: 100 becomes 130 with set 7 and
// then 143 with set 11.
int UserInfo::getMinePickaxEffect(E_PLACE place, int level) const {
  constexpr E_RELIC mineRelic = 7;
  const auto* data = GameData::getInstance();
  const auto* costumes = CostumeManager::getInstance();
  const auto* pets = PetManager::getInstance();
  const auto hasSet = [&](E_COSTUME_IDX set) { return costumes->isExist(CostumeManager::SETITEM, set); };

  // Every step leaves a whole number.
  auto effect = text::toInt(
      data->GetMinePickaxEffectData(level == 0 ? getArtifactLevel(place, artifact::pickaxe) : level));
  const auto add = [&](double share) {
    // A share of 0 or less is passed over, so it can't lower the effect.
    if (share > 0) effect = text::toInt(effect + share * effect);
  };
  add(data->GetRelicEffect(mineRelic, getRelicLevel(place, mineRelic)) / 100);
  if (hasSet(7)) add(0.3);
  if (hasSet(11)) add(0.1);
  if (hasSet(38)) {
    // Adds the pet levels themselves, not a percentage. The devil pets are in another list and
    // don't count, and the shares that follow apply to this sum as well.
    for (const int petLevel : _petLevel) effect = cappedSum(effect, petLevel);
  }
  const E_NEWBIE_STEP newbie = UserInfoConfig::getInstance()->getNewbieStep();
  if (newbie == 2) add(0.2);
  if (newbie == 3) add(0.1);
  if (getPet(place, pet::mole)) {
    const double own = pets->getPetEffect(place, pet::mole, getPetLevel(place, pet::mole)) / 100;
    const double evolution =
        pets->getPetEvolutionEffect1(place, pet::mole, getPetEvolutionLevel(place, pet::mole));
    const double reinforce =
        pets->getPetReinforceEffect(place, pet::mole, getPetReinforceLevel(place, pet::mole));
    // The mole's three shares are summed before they are applied, so they don't compound: 0.2 and
    // 0.1 give 30 percent. Negative evolution or reinforce values count as 0.
    add(own + std::max(evolution, 0.0) + std::max(reinforce, 0.0));
  }
  // The equipped piece multiplies the finished effect, after all the shares.
  return text::toInt(pets->getPetEquipEffect(piece::pickaxe, 1) * effect);
}
