/*
 * Starts its act when a monster comes and no hit has been counted.
 */
#include "game/stage/pets/Handsome.h"

#include "game/player/UserInfo.h"

void Handsome::attack(Model::Monster&) {
  if (isInFight() || UserInfo::getInstance()->getHitCount(_place) > 0) return;
  _isMoving = false;
  act();
}
