/*
 * Simulates the fight as a loop over attacks that spends a budget of seconds. The constructor
 * reads the player once and keeps the numbers, so `play` works on fixed terms even when the player
 * changes meanwhile. Each kill moves floor and count on and refills the hit points from
 * `monsterHp`. Big amounts are decimal strings, small ones are ints with a cap where they add up.
 * Gold and puriring keys are not counted during the loop but worked out after it, from the kills,
 * the seconds and the floors climbed.
 */
#include "game/stage/idle/IdleFight.h"

#include <algorithm>

#include "engine/app/Jobs.h"
#include "engine/base/Random.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/pets/PetManager.h"
#include "game/player/Attackers.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/ExtraStrikes.h"
#include "game/player/formulas/GameData.h"

namespace {

using kill_rules::monstersPerFloor;
using kill_rules::Rank;

constexpr E_PLACE normal = E_PLACE::NORMAL;
// After so many attacks on one monster the hero gives up.
constexpr int mostAttacks = 5001;

std::string times(const std::string& number, int count) {
  return TovUtils::bigMulNum(number, std::to_string(count));
}

}  // namespace

IdleFight::IdleFight(Terms terms) : _terms(terms) {
  UserInfo* user = UserInfo::getInstance();
  _floor = user->getFloor(normal);
  _count = user->getFloorCount(normal);

  const auto fighter = [user](E_CHARACTER who) {
    return Fighter{user->getAttackDamage(normal, who, false, true),
                   user->getAttackDamage(normal, who, true, true),
                   user->getCriticalRatePercent(normal, who == attacker::hero, true)};
  };
  _hero = fighter(attacker::hero);
  if (user->getPet(normal, pet::chick)) _chick = fighter(attacker::chick);

  // A damaged save can hold a level so high that each attack would give time back, and the fight never end.
  const double attack = user->getAttackSpeed(normal);
  _attackSeconds = attack > 0 ? attack : 0.5;
  // The speed is a duration, so haste divides it: 100 percent more halves the time.
  const double walk = user->getUserSpeed(normal, true) / (1 + terms.haste / 100);
  // A value of 0.1 gives steps of 0.4 seconds. Values outside 0 to 1 fall back to half a second,
  // so that walking never gives time back.
  _stepSeconds = walk > 0 && walk <= 1 ? 4 * walk : 0.5;

  if (user->getPet(normal, pet::handsome))
    _handsomePercent = std::to_string(kill_rules::percentLeftByHandsome(normal));
  // Ten times the percentage gives whole per mille: 2.5 percent becomes "25".
  if (user->getPet(normal, pet::dragon))
    _dragonPerMille = std::to_string(text::toInt(dragonFire(normal).least * 10));
  _puriringLevel = user->getPetLevel(normal, pet::puriring);

  // `play` looks these up with `at`, which throws for a missing rank, so each rank that a floor's
  // last monster can have must be listed here.
  for (const Rank rank : {Rank::floorEnd, Rank::tenthFloor, Rank::boss})
    _bonuses[rank] = kill_rules::bonusOf(rank);
  _pointsOfThousandth = kill_rules::pointsOfThousandthFloor();

  _goldOfKill = user->getEarnGoldFinal(normal, E_EARNGOLD::KILL, true);
  _goldOfSecond = user->getEarnGoldFinal(normal, E_EARNGOLD::SECOND, false);
}

std::string IdleFight::monsterHp(int floor, int count) const {
  std::string hp = kill_rules::hitPointsOf(kill_rules::rankOf(floor, count),
                                           GameData::getInstance()->GetMonsterHp(normal, floor));
  // 1000 hit points with 80 percent left become 80000 and, without the last two digits, 800.
  if (!_handsomePercent.empty()) {
    hp = TovUtils::bigMulNum(std::move(hp), _handsomePercent);
    if (hp.size() > 2) hp = TovUtils::dropDigits(std::move(hp), 2);
  }
  if (_dragonPerMille.empty()) return hp;
  // The dragon takes its share of what the handsome pet has left: 25 per mille of 800 is 20000
  // without three digits, so 20, and 780 remain.
  const std::string cut = TovUtils::dropDigits(TovUtils::bigMulNum(hp, _dragonPerMille), 3);
  return TovUtils::bigSubNum(std::move(hp), cut);
}

// Leaves the hit points as they are. After a kill of this kind they are not zero, and `play` sets
// them anew for the next monster.
bool IdleFight::Fighter::killsAtOnce(const std::string& hp, bool critical) const {
  return TovUtils::compareStr(damage, hp) || (critical && TovUtils::compareStr(criticalDamage, hp));
}

void IdleFight::Fighter::hit(std::string& hp, bool critical) const {
  // A damage that is seven digits shorter than the hit points leaves no mark.
  const auto tells = [&hp](const std::string& amount) { return hp.size() < amount.size() + 7; };
  // A critical damage that is too small to tell gives way to the normal one, which has to pass the
  // same test below.
  const std::string& amount = critical && tells(criticalDamage) ? criticalDamage : damage;
  if (tells(amount)) hp = TovUtils::bigSubNum(std::move(hp), amount);
}

bool IdleFight::attack(std::string& hp) const {
  // A chance of 30 wins on the rolls 1 to 30, and a chance of 0 on none. Without the chick, its
  // default values add neither damage nor a critical hit.
  const bool heroCritical = _hero.criticalChance >= Random::between(1, 100);
  const bool chickCritical = _chick.criticalChance >= Random::between(1, 100);
  if (_hero.killsAtOnce(hp, heroCritical) || _chick.killsAtOnce(hp, chickCritical)) return true;
  _hero.hit(hp, heroCritical);
  if (hp != "0") _chick.hit(hp, chickCritical);
  return hp == "0";
}

IdleGains IdleFight::play() const {
  IdleGains gains;
  int floor = _floor, count = _count;
  int kills = 0, bonusKeys = 0, attacks = 0;
  std::string wholeHp = monsterHp(floor, count), hp = wholeHp;

  // The time is tested before an attack, so the last one may run past the end, and even 0 seconds
  // allow one attack. `breathe` can end the loop early; the gains up to then are still returned.
  for (double left = _terms.seconds; left >= 0 && attacks < mostAttacks && Jobs::breathe();) {
    left -= _attackSeconds;
    ++attacks;
    if (!attack(hp)) continue;

    ++kills;
    // The bonus and the points belong to the floor just cleared, so they are taken before floor
    // and count move on.
    if (count == monstersPerFloor) {
      left -= 4 * _stepSeconds;
      const kill_rules::Bonus& bonus = _bonuses.at(kill_rules::rankOf(floor, count));
      bonusKeys = cappedSum(bonusKeys, bonus.keys);
      gains.gems = cappedSum(gains.gems, bonus.gems);
      if (floor % 1000 == 0) gains.points += _pointsOfThousandth;
      ++gains.floors;
      ++gains.soulRolls;
    }
    // With steps of half a second this costs 1 second after each kill, and 3 in all after a
    // floor's last monster.
    left -= 2 * _stepSeconds;
    // A count above the last monster also leads to the next floor, but brings no bonus.
    if (count >= monstersPerFloor) {
      count = 1;
      ++floor;
    } else {
      ++count;
    }
    if (floor >= _terms.lastFloor) break;
    // The monsters before a floor's last one are all alike.
    if (count == 1 || count == monstersPerFloor) wholeHp = monsterHp(floor, count);
    hp = wholeHp;
    // The limit of attacks holds for one monster, not for the whole fight.
    attacks = 0;
  }

  gains.finalFloor = floor;
  gains.finalCount = count;
  // The gold per second is paid for the whole span, cut to full seconds, even if the fight ended
  // early: 90.5 seconds count as 90.
  gains.gold =
      TovUtils::bigAddNum(times(_goldOfKill, kills), times(_goldOfSecond, static_cast<int>(_terms.seconds)));
  gains.keys = TovUtils::bigAddNum(puriringKeys(floor), std::to_string(bonusKeys));
  return gains;
}

std::string IdleFight::puriringKeys(int finalFloor) const {
  std::string keys = "0";
  if (_puriringLevel <= 0) return keys;
  const PetManager* pets = PetManager::getInstance();
  // The starting floor counts in full and the final one not at all: from floor 10 to 12, floors 10
  // and 11 bring keys, each for all its monsters.
  for (int floor = _floor; floor < finalFloor && Jobs::breathe(); ++floor) {
    const std::string ofKill = pets->getPetEffectPuriringKey(normal, _puriringLevel, floor, monstersPerFloor);
    keys = TovUtils::bigAddNum(std::move(keys), times(ofKill, monstersPerFloor));
  }
  return keys;
}
