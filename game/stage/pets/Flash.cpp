/*
 * Strikes once as a devil monster appears, as long as that monster lives and no hit of this kind
 * has been counted. The damage, the effect and the pet's own motion all start together from
 * attack().
 */
#include "game/stage/pets/Flash.h"

#include "game/core/SoundManager.h"
#include "game/player/Attackers.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/actors/effects/EffectSprite.h"
#include "game/ui/Ui.h"

bool Flash::init(E_PET kind) {
  if (!Pet::init(kind)) return false;
  _strike = EffectSprite::create(
      pixelAnimation("Assets/character_pet/devil/effect/pet_04_attack_effect_%d.png", 0.025f));
  ui::put(this, _strike, {150, -10}, {0.5f, 0});
  return true;
}

void Flash::attack(Model::Monster& monster) {
  _target = &monster;
  if (isInFight() || monster.isDie() || UserInfo::getInstance()->getHitCountDevilFlash() >= 1) return;
  SoundManager::SoundEffectStart("Sound/gochujang.mp3");
  _isMoving = false;
  // The level's effect is a percentage, so 5 becomes 50 thousandths.
  monster.actionHit(attacker::flash, perMilleOfTarget(levelEffect() * 10), false, false);
  _strike->play();
  act();
}
