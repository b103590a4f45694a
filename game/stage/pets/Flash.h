#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

class EffectSprite;

// Takes a share of a devil monster's hit points before the hero's first hit.
class Flash : public Pet {
 public:
  static Flash* create() { return make<Flash>(pet::flash); }
  bool init(E_PET kind) override;
  using Pet::init;
  void attack(Model::Monster& monster) override;

 private:
  EffectSprite* _strike = nullptr;
};
