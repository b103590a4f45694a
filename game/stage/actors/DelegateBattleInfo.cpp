/*
 * Reaches the running fight through the battle screen that the player's state holds, so that
 * others can find its hero or halt its fighters without knowing the screen's class.
 */
#include "game/stage/actors/DelegateBattleInfo.h"

#include "engine/nodes/Node.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/pets/Pet.h"

DelegateBattleInfo* DelegateBattleInfo::running() {
  // Null both when no screen is registered and when the registered one is not a
  // DelegateBattleInfo.
  return dynamic_cast<DelegateBattleInfo*>(UserInfo::getInstance()->getBattleUI());
}

Model::Hero* DelegateBattleInfo::runningHero() {
  DelegateBattleInfo* battle = running();
  return battle ? battle->getUnitHero() : nullptr;
}

void DelegateBattleInfo::stopRunningFight() {
  DelegateBattleInfo* battle = running();
  if (!battle) return;
  if (Model::Hero* hero = battle->getUnitHero()) hero->heroStopAllAction();
  for (Pet* pet : battle->getUnitPets()) {
    pet->stopActions();
    pet->stopUpdate();
  }
}
