/*
 * Breathes fire once as a fight opens. attack() rolls an ordinary share and then the chance of a
 * full hit, which replaces that share. The flag in UserInfoStack carries over from one attack to
 * the next and keeps full hits apart.
 */
#include "game/stage/pets/Dragon.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/core/SoundManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/PetEquipment.h"
#include "game/player/Attackers.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/ExtraStrikes.h"
#include "game/stage/actors/Monster.h"

void Dragon::attack(Model::Monster& monster) {
  _target = &monster;
  // The target is stored even when the fire is held back because the hero has already hit.
  if (isInFight() || UserInfo::getInstance()->getHitCount(_place) >= 1) return;
  SoundManager::SoundEffectStart("Sound/gochujang.mp3");
  _isMoving = false;

  constexpr int all = 1000;
  const int rolled = rollShare();
  const int share = rollFullHit() ? all : rolled;
  // A full hit uses the hit points as they are, with no rounding on the way.
  const std::string damage = share == all ? monster.getMonsterHp() : perMilleOfTarget(share);
  monster.actionHit(attacker::dragon, damage, false, false);
  act();
}

int Dragon::rollShare() const {
  const auto [least, most] = dragonFire(_place);
  // Runs in the prison are ranked, so luck has no say there.
  const double luck = _place == E_PLACE::PRISON ? 0.5 : Random::real();
  // Percentages become thousandths: 5 to 10 percent span 50 to 100, and a luck of 0.5 gives 75.
  return text::toInt(least * 10 + (most * 10 - least * 10) * luck);
}

bool Dragon::rollFullHit() {
  UserInfoStack* stacks = UserInfoStack::getInstance();
  // The skill never comes twice in a row.
  if (stacks->getDragonSkillCheck() != 0) {
    stacks->setDragonSkillCheck(0, true);
    return false;
  }
  const int costume = CostumeManager::getInstance()->isEquip(CostumeManager::CAPE, 9) ? 20 : 0;
  // The costume's 20 and, say, 5 from the equipment add up to 25 chances in 100.
  if (Random::between(1, 100) > text::toInt(costume + equipEffect(piece::dragonFullHit, 0))) return false;
  stacks->setDragonSkillCheck(1, true);
  return true;
}
