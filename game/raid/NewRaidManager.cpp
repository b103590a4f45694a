/*
 * Answers the raid's questions from the state that the manager holds: whether the raid is open,
 * which dragon is up, what waits for the player and how large the bonuses are. The dragon and the
 * bonuses aren't stored but worked out on each call, from the total damage and from ability
 * points. Apart from clearing the intro rewards, nothing here changes that state.
 */
#include "game/raid/NewRaidManager.h"

#include <algorithm>
#include <cmath>

#include "game/core/CappedSum.h"
#include "game/core/tables/InfoSetting.h"
#include "game/core/tables/InfoTamrinContentLevel.h"
#include "game/growth/InfoQuest.h"
#include "game/player/UserInfo.h"
#include "game/raid/RaidCostumes.h"
#include "game/raid/records/InfoRaidDragon.h"
#include "game/raid/records/InfoRaidStatIncrease.h"
#include "game/raid/records/InfoRaidTamrinStat.h"
#include "game/raid/records/InfoRaidTradingMarketReward.h"

namespace {

const char* coefficientKey(E_RAID_ACCRUE_EFFECT_TYPE type) {
  switch (type) {
    case E_RAID_ACCRUE_EFFECT_TYPE::DAMAGE:
      return "accrue_coefficient_dmg";
    case E_RAID_ACCRUE_EFFECT_TYPE::GOLD:
      return "accrue_coefficient_gold";
    case E_RAID_ACCRUE_EFFECT_TYPE::KEY:
      return "accrue_coefficient_key";
  }
  return nullptr;
}

}  // namespace

NewRaidManager::NewRaidManager() = default;
NewRaidManager::~NewRaidManager() = default;

Vector<InfoItems*> NewRaidManager::getListIntroReward() const {
  return _startUpRewards;
}

void NewRaidManager::clearListIntroReward() {
  _startUpRewards.clear();
}

bool NewRaidManager::isRaidEnterCondition() const {
  constexpr int firstFloor = 1000;
  constexpr E_PLACE place = E_PLACE::NORMAL;
  const UserInfo* user = UserInfo::getInstance();
  // A revival number of 1 isn't enough; it has to be above that.
  return user->getHighFloor(place) >= firstFloor || user->getFloor(place) >= firstFloor ||
         user->getRevival(place) > 1;
}

// Takes the dragons' HP off the total damage in the order of the list. With 100 and 300 HP, a
// damage of 250 beats the first and leaves 150 on the second. Damage equal to the HP beats a
// dragon.
NewRaidManager::Fight NewRaidManager::currentFight() const {
  double damage = _totalDamage;
  for (InfoRaidDragon* dragon : _dragons) {
    if (damage < dragon->getHP()) return {dragon, damage};
    damage -= dragon->getHP();
  }
  return {nullptr, damage};
}

InfoRaidDragon* NewRaidManager::getNowDragon() const {
  return currentFight().dragon;
}

double NewRaidManager::getActualDamage() const {
  return currentFight().damage;
}

int NewRaidManager::getTotalMaxAttackCount() const {
  return cappedSum(getSettingInt("attack_count"), cappedSum(_videoAttacks, _boughtAttacks));
}

int NewRaidManager::getMaxLevel() const {
  return static_cast<int>(_levels.size());
}

bool NewRaidManager::isMissionComplete() const {
  return std::any_of(_missions.begin(), _missions.end(), [](const ModelInfo::InfoQuest* mission) {
    return !mission->isRewarded && mission->count >= mission->targetCount;
  });
}

bool NewRaidManager::isLevelUpPossible() const {
  const InfoTamrinContentLevel* next = getInfoTamrinLevel(_level + 1);
  // There is no next level after the last one, so the answer is no. The needed total is cut to
  // whole points: 120.7 is reached with 120.
  return next && _experience >= std::trunc(next->getTotalEXP());
}

bool NewRaidManager::isReddotCondition() const {
  return (_attacks > 0 || isLevelUpPossible() || isMissionComplete()) && isRaidEnterCondition();
}

double NewRaidManager::bonusFor(E_RAID_ACCRUE_EFFECT_TYPE type, int64_t abilityPoints) const {
  constexpr int pointsPerStep = 3;
  const char* key = coefficientKey(type);
  // Whole steps only: 8 points make 2 steps, and a coefficient of 5 turns them into 10. A type
  // without a key gives 0.
  const int64_t steps = abilityPoints / pointsPerStep;
  return key ? static_cast<double>(steps) * getSettingInt(key) : 0;
}

double NewRaidManager::getAccrueEffect(E_RAID_ACCRUE_EFFECT_TYPE type) const {
  const double bonus = bonusFor(type, _totalAbilityPoints);
  // Only the damage bonus can be doubled; gold and keys stay as they are.
  return type == E_RAID_ACCRUE_EFFECT_TYPE::DAMAGE && raid::doubledBonus.counts() ? 2 * bonus : bonus;
}

double NewRaidManager::getAccrueEffectNowSeason(E_RAID_ACCRUE_EFFECT_TYPE type) const {
  int64_t levels = 0;
  // Each level of a stat counts as one ability point, and the doubling of getAccrueEffect isn't
  // applied.
  for (const InfoRaidTamrinStat* stat : _stats) levels += stat->getCurrentLv();
  return bonusFor(type, levels);
}
