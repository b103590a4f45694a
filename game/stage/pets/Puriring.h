#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Finds keys after each kill.
class Puriring : public Pet {
 public:
  static Puriring* create() { return make<Puriring>(pet::puriring); }

  // The stage calls it once for each kill, after it has sent the pets on.
  void getKey();

 private:
  void afterAct() override { move(); }
};
