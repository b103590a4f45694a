#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Takes a percentage of what the monster has left, a limited number of times. In the normal world he then has
// the hero swing the gavel.
class Hong : public Pet {
 public:
  static Hong* create() { return make<Hong>(pet::hong); }
  void update(float seconds) override;

  // How often he hits one monster.
  static int hitLimit(E_PLACE place);

 private:
  // Counts the turn, and says whether it brings a hit.
  bool takeTurn();
  std::string damage() const;
};
