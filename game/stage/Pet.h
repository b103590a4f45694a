#pragma once

#include "engine/nodes/Sprite.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

// A pet beside the hero, walking.
// TODO(stage): what each of them does in a fight, standing and acting; skins and rings.
class Pet : public Sprite {
 public:
  // Null for a number that is no pet.
  static Pet* create(E_PET pet) { return make<Pet>(pet); }
  virtual bool init(E_PET pet);
  using Sprite::init;

  // Whose levels it reads.
  virtual void setPlace(E_PLACE place) { _place = place; }

 protected:
  E_PLACE _place = E_PLACE::NORMAL;
};
