#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Digs up a lump of gold whenever its cool time is over, with or without a monster.
class Hamster : public Pet {
 public:
  static Hamster* create() { return make<Hamster>(pet::hamster); }
  void update(float seconds) override;

  // How many seconds of the quests' gold a lump is worth, by its level alone.
  static int getAbilityMagnification();

 private:
  void earnGold() const;
};
