#pragma once

#include "engine/nodes/Sprite.h"
#include "game/player/Kinds.h"

// A pet as it stands on the stage and in screens.
// TODO(stage): a class for each pet, which walks, acts and wears its skin.
class Pet : public Sprite {
 public:
  // Empty for a number that is no pet.
  static Pet* create(E_PET kind);
  using Sprite::init;
  virtual bool init(E_PET kind);
};
