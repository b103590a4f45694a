#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Leaps at a monster of the devil world up to ten times, and tears off a share of what it has left.
class Hedgehog : public Pet {
 public:
  // Where it stands in the hero's layer between its leaps.
  static constexpr Vec2 restingPlace{-85, -12};

  static Hedgehog* create() { return make<Hedgehog>(pet::hedgehog); }
  void move() override;
  void update(float seconds) override;
};
