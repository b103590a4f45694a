/*
 * Leaps at the target when the cool time is over, up to a number of leaps counted in UserInfo. The
 * damage lands as the leap starts, not when the pet arrives.
 */
#include "game/stage/pets/Hedgehog.h"

#include "engine/actions/Actions.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/player/Attackers.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/Monster.h"

namespace {

constexpr int leapsPerMonster = 10;
constexpr Vec2 atMonster{120, 36};

}  // namespace

void Hedgehog::move() {
  // A leap is broken off.
  if (_state != E_HERO_STATE::MOVE) stopActions();
  Pet::move();
  setPosition(restingPlace);
}

void Hedgehog::update(float seconds) {
  if (restsWhileWalking() || !countDown(seconds) || !hasLivingTarget()) return;
  UserInfo* user = UserInfo::getInstance();
  const int leaps = user->getHitCountDevilHedgehog();
  if (leaps >= leapsPerMonster) return;
  user->setHitCountDevilHedgehog(leaps + 1);
  SoundManager::SoundEffectStart("Sound/devil/pet_10.mp3");
  restartCoolTime();

  // Its percentage has two decimals.
  const std::string share = TovUtils::dropDigits(
      TovUtils::bigMulNum(_target->getMonsterHp(), TovUtils::doubleToString(levelEffect() * 100)), 4);
  // An effect of 2.5 becomes 250; times 10000 hit points and less four digits, that is 250. A
  // share of zero still costs one point.
  _target->actionHit(attacker::hedgehog, share == "0" ? "1" : share, false, false);
  act(action::sequence(action::together(actPictures(), action::moveTo(0.1f, atMonster)),
                       action::jumpTo(0.2f, restingPlace, 120, 1)));
}
