/*
 * Takes a percentage of the remaining hit points at each turn. update() keeps the cool time,
 * takeTurn() decides by place and count whether the turn brings a hit, and damage() works out its
 * size.
 */
#include "game/stage/pets/Hong.h"

#include "game/core/TovUtils.h"
#include "game/player/Attackers.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/Monster.h"

// The evolution's effect is never below zero, so the limit is at least 10; an effect of 3 makes it
// 13.
int Hong::hitLimit(E_PLACE place) {
  return text::toInt(evolutionEffect(place, pet::hong) + 10);
}

void Hong::update(float seconds) {
  if (restsWhileWalking() || !countDown(seconds)) return;
  restartCoolTime();
  if (!hasLivingTarget()) return;
  _state = E_HERO_STATE::ACT;
  if (!takeTurn()) return;
  _target->actionHit(attacker::hong, damage(), false, false);
  act();
}

bool Hong::takeTurn() {
  if (_place != E_PLACE::NORMAL && _place != E_PLACE::PRISON) return true;
  UserInfo* user = UserInfo::getInstance();
  const int turns = user->getHongHitCount(_place);
  const int limit = hitLimit(_place);
  // With a limit of 10, counts 0 to 9 bring hits. Count 10 swings the gavel and moves on to 11, so
  // it is not swung again.
  const bool callsGavel = _place == E_PLACE::NORMAL && turns == limit;
  if (callsGavel && _hero) _hero->actionAttackGavel();
  if (callsGavel || turns < limit) user->setHongHitCount(_place, turns + 1);
  return turns < limit;
}

// Tens and ones of the percentage are taken one by one, each from the hit points without their last digits.
std::string Hong::damage() const {
  const int percent = text::toInt(reinforceEffect() + text::toInt(levelEffect()));
  const std::string& hp = _target->getMonsterHp();
  const auto part = [&](size_t digits, int times) {
    return TovUtils::bigMulNum(hp.size() > digits ? TovUtils::dropDigits(hp, digits) : hp,
                               std::to_string(times));
  };
  // For 23 percent of 12345, this adds 1234 * 2 and 123 * 3, which makes 2837.
  return TovUtils::bigAddNum(part(1, percent / 10), part(2, percent % 10));
}
