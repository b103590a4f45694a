#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Opens each fight with fire that takes a share of the monster's hit points, and now and then all of them.
class Dragon : public Pet {
 public:
  static Dragon* create() { return make<Dragon>(pet::dragon); }
  void attack(Model::Monster& monster) override;

 private:
  // Thousandths of the hit points.
  int rollShare() const;
  static bool rollFullHit();
};
