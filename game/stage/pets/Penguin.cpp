/*
 * Watches the hero's hit count instead of a cool time, and adds a hit of its own at every multiple
 * of five.
 */
#include "game/stage/pets/Penguin.h"

#include "game/core/SoundManager.h"
#include "game/player/Attackers.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/Monster.h"

void Penguin::update(float) {
  if (restsWhileWalking()) return;
  UserInfo* user = UserInfo::getInstance();
  const int hits = user->getHitCount(_place);
  // The count stays the same over many frames; without this, a count of 5 would bring a hit in
  // each of them.
  if (hits == _seenHits) return;
  _seenHits = hits;
  if (hits <= 0 || hits % 5 != 0 || !hasLivingTarget()) return;

  SoundManager::SoundEffectStart("Sound/devil/pet_9.mp3");
  if (_state != E_HERO_STATE::ACT) act();
  const bool critical = user->getCriticalRate(_place, false, false);
  _target->actionHit(attacker::penguin, user->getAttackDamage(_place, attacker::penguin, critical, false),
                     critical, false);
}
