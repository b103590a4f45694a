#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Joins in with every fifth hit of the hero in the devil world.
class Penguin : public Pet {
 public:
  static Penguin* create() { return make<Penguin>(pet::penguin); }
  void update(float seconds) override;

 private:
  // The hero's hits when it last looked.
  int _seenHits = 0;
};
