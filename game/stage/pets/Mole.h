#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Works in the mine and never comes to a fight; screens show him as a figure.
class Mole : public Pet {
 public:
  static Mole* create() { return make<Mole>(pet::mole); }
};
