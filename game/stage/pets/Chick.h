#pragma once

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

class EffectSprite;

// Pecks the monster whenever its cool time is over. Once evolved, it may follow up with a far stronger
// strike.
class Chick : public Pet {
 public:
  static Chick* create() { return make<Chick>(pet::chick); }
  bool init(E_PET kind) override;
  using Pet::init;
  void update(float seconds) override;

 private:
  void playPeckSound();
  void rollStrike(const std::string& peck, bool critical);

  EffectSprite* _strike = nullptr;
  // At the fastest attack only every fourth peck is heard.
  unsigned _fastPecks = 0;
};
