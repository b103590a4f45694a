/*
 * Makes a sprite that loops a pet's idle animation. The kind becomes a path pattern, the pattern
 * an animation, and the sprite wears the first frame before the loop starts. The evolution level
 * is read while the sprite is built.
 */
#include "game/stage/actors/Pet.h"

#include <iterator>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "game/core/SafeFormat.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/PixelAnimation.h"

namespace {

constexpr const char* names[] = {"chick", "hamster",  "dragon",  "princess", "puriring",   "hong",
                                 "mole",  "handsome", "penguin", "hedgehog", "gatekeeper", "flash"};

// The number of the frame stays open.
std::string idlePictures(E_PET kind) {
  constexpr E_PET mole = 7;
  constexpr E_PET penguin = 9;
  // Kinds count from 1 and the array from 0, so the order of the names is fixed by the kinds.
  if (kind < 1 || kind > static_cast<int>(std::size(names))) return "";
  const char* name = names[kind - 1];
  if (kind >= penguin) {
    // From the penguin on, pictures are numbered afresh: kind 11 gives gatekeeper/pet_03. These
    // kinds return before the evolution is asked for.
    return SafeFormat::fill("Assets/character_pet/devil/%s/pet_%02d_idle_%d.png", name, kind - penguin + 1);
  }
  const bool isEvolved = UserInfo::getInstance()->getPetEvolutionLevel(E_PLACE::NORMAL, kind) > 0;
  // The mole never stands still.
  return SafeFormat::fill("Assets/character_pet/normal/%s%s/pet_%s_%s_%d.png", name,
                          isEvolved ? "_evolution" : "", name, kind == mole ? "walk" : "idle");
}

}  // namespace

Pet* Pet::create(E_PET kind) {
  return make<Pet>(kind);
}

bool Pet::init(E_PET kind) {
  if (!Sprite::init()) return false;
  Animation* idle = pixelAnimation(idlePictures(kind));
  setTexture(idle->frames().front());
  run(action::forever(action::animate(idle)));
  return true;
}
