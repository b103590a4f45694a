#include "game/stage/pets/Chick.h"

#include <cmath>

#include "engine/base/Random.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/stage/actors/Attackers.h"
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
  if (!isFastest || ++_fastPecks % 4 == 0) SoundManager::SoundEffectStart("Sound/krr_attack.mp3");
}

void Chick::rollStrike(const std::string& peck, bool critical) {
  const int evolution = UserInfo::getInstance()->getPetEvolutionLevel(_place, pet::chick);
  if (evolution < 1) return;
  const double chance = PetManager::getInstance()->getPetEvolutionEffect2(_place, pet::chick, evolution);
  if (Random::between(1, 100) > text::toInt(chance)) return;

  constexpr E_ADVENTURE_PROPERTY_TYPE chickStrikeProperty = 22;
  const double relicBonus = AdventureRelicManager::getInstance()->getRelicTotalEffect(chickStrikeProperty);
  const std::string damage =
      percentOf(TovUtils::bigMulNum(peck, TovUtils::doubleToString(strikeFactor(_place))), 100 + relicBonus);
  _target->actionHit(attacker::chickStrike, damage, critical, false);
  _strike->play();
}

double Chick::strikeFactor(E_PLACE place) {
  const CostumeManager* costumes = CostumeManager::getInstance();
  double factor = costumes->isExist(CostumeManager::SETITEM, 2) ? 80 : 8;
  if (const double evolved = evolutionEffect(place, pet::chick); evolved > 0)
    factor = std::trunc(evolved * factor);
  if (costumes->isEquip(CostumeManager::BODY, 26)) {
    const auto level = static_cast<float>(UserInfo::getInstance()->getPetLevel(place, pet::chick));
    const auto base = static_cast<float>(factor);
    factor = std::trunc(base + level * 0.2f * base);
  }
  return std::trunc(factor * equipEffect(103, 1));
}
