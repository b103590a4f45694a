#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Poses at the start of each fight. What that costs the monster is taken off with its hit points.
class Handsome : public Pet {
 public:
  static Handsome* create() { return make<Handsome>(pet::handsome); }
  void attack(Model::Monster& monster) override;
};
