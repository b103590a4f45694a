/*
 * Builds the sprite of a pet from its number. The number selects a pattern of file names, of which
 * the first picture gives the sprite its look and the whole row an endless animation.
 */
#include "game/stage/Pet.h"

#include "engine/actions/Actions.h"
#include "game/core/SafeFormat.h"
#include "game/ui/Ui.h"

namespace {

const char* idlePictures(E_PET kind) {
  // The order is the numbering of the pets, counted from 1: kind 9 reads index 8, the penguin. A
  // new pet needs its row at the matching place and a higher limit in the check below.
  static constexpr const char* pictures[] = {
      "Assets/character_pet/normal/chick/pet_chick_idle_%d.png",
      "Assets/character_pet/normal/hamster/pet_hamster_idle_%d.png",
      "Assets/character_pet/normal/dragon/pet_dragon_idle_%d.png",
      "Assets/character_pet/normal/princess/pet_princess_idle_%d.png",
      "Assets/character_pet/normal/puriring/pet_puriring_idle_%d.png",
      "Assets/character_pet/normal/hong/pet_hong_idle_%d.png",
      "Assets/character_pet/normal/mole/pet_mole_walk_%d.png",
      "Assets/character_pet/normal/handsome/pet_handsome_idle_%d.png",
      "Assets/character_pet/devil/penguin/pet_01_idle_%d.png",
      "Assets/character_pet/devil/hedgehog/pet_02_idle_%d.png",
      "Assets/character_pet/devil/gatekeeper/pet_03_idle_%d.png",
      "Assets/character_pet/devil/flash/pet_04_idle_%d.png",
  };
  return kind >= 1 && kind <= 12 ? pictures[kind - 1] : "";
}

}  // namespace

Pet* Pet::create(E_PET kind) {
  return make<Pet>(kind);
}

bool Pet::init(E_PET kind) {
  if (!Sprite::init(SafeFormat::fill(idlePictures(kind), 1))) return false;
  run(action::forever(ui::play(idlePictures(kind), 4)));
  return true;
}
