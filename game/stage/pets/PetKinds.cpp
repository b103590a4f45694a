/*
 * Picks the class for a pet's number, so that callers get the skill of the kind through a plain
 * Pet pointer. A kind with a class of its own needs its case here. Without one it reaches the
 * default, which builds the base Pet: that one has the looks and motions of the number, but no
 * skill.
 */
#include "game/stage/pets/Chick.h"
#include "game/stage/pets/Dragon.h"
#include "game/stage/pets/Flash.h"
#include "game/stage/pets/Gatekeeper.h"
#include "game/stage/pets/Hamster.h"
#include "game/stage/pets/Handsome.h"
#include "game/stage/pets/Hedgehog.h"
#include "game/stage/pets/Hong.h"
#include "game/stage/pets/Mole.h"
#include "game/stage/pets/Penguin.h"
#include "game/stage/pets/Princess.h"
#include "game/stage/pets/Puriring.h"

Pet* Pet::create(E_PET kind) {
  switch (kind) {
    case pet::chick:
      return Chick::create();
    case pet::hamster:
      return Hamster::create();
    case pet::dragon:
      return Dragon::create();
    case pet::princess:
      return Princess::create();
    case pet::puriring:
      return Puriring::create();
    case pet::hong:
      return Hong::create();
    case pet::mole:
      return Mole::create();
    case pet::handsome:
      return Handsome::create();
    case pet::penguin:
      return Penguin::create();
    case pet::hedgehog:
      return Hedgehog::create();
    case pet::gatekeeper:
      return Gatekeeper::create();
    case pet::flash:
      return Flash::create();
    default:
      return make<Pet>(kind);
  }
}
