/*
 * Pecks the current target each time the cool time runs out, and rolls for an extra strike right
 * after the peck. update() takes the damage from UserInfo, hits the monster and hands the same
 * damage and critical flag to rollStrike(), so the strike grows with the peck.
 */
#include "game/stage/pets/Chick.h"

#include "engine/base/Random.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Attackers.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/ExtraStrikes.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/actors/effects/EffectSprite.h"
#include "game/ui/Ui.h"

bool Chick::init(E_PET kind) {
  if (!Pet::init(kind)) return false;
  _strike = EffectSprite::create(
      pixelAnimation("Assets/character_pet/normal/chick_evolution/pet_chick_attack_effect_%d.png"));
  ui::put(this, _strike, {250, 0}, {0.5f, 0});
  return true;
}

void Chick::update(float seconds) {
  // The order matters: no time is counted while walking, but it is counted without a living
  // target. A peck that came due meanwhile falls on the first update that finds one.
  if (restsWhileWalking() || !countDown(seconds) || !hasLivingTarget()) return;
  // A fast chick pecks again before its motion has ended.
  if (_state != E_HERO_STATE::ACT) act();
  restartCoolTime();
  playPeckSound();

  UserInfo* user = UserInfo::getInstance();
  const bool critical = user->getCriticalRate(_place, false, false);
  const std::string damage = user->getAttackDamage(_place, attacker::chick, critical, false);
  _target->actionHit(attacker::chick, damage, critical, false);
  rollStrike(damage, critical);
}

void Chick::playPeckSound() {
  const bool isFastest = UserInfo::getInstance()->getArtifactLevel(_place, artifact::attackSpeed) ==
                         GameData::getInstance()->GetArtifactMaxLevel(artifact::attackSpeed);
  // The counter moves only at the highest level of the artifact, since the first test ends the
  // condition otherwise. There, pecks 4, 8 and 12 are heard.
  if (!isFastest || ++_fastPecks % 4 == 0) SoundManager::SoundEffectStart("Sound/krr_attack.mp3");
}

void Chick::rollStrike(const std::string& peck, bool critical) {
  const int evolution = UserInfo::getInstance()->getPetEvolutionLevel(_place, pet::chick);
  if (evolution < 1) return;
  const double chance = PetManager::getInstance()->getPetEvolutionEffect2(_place, pet::chick, evolution);
  // With a chance of 25, rolls from 1 to 25 bring the strike and 26 to 100 do not.
  if (Random::between(1, 100) > text::toInt(chance)) return;

  const std::string damage = percentOf(
      TovUtils::bigMulNum(peck, TovUtils::doubleToString(chickStrikeFactor(_place))), chickStrikePercent());
  _target->actionHit(attacker::chickStrike, damage, critical, false);
  _strike->play();
}
