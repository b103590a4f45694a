#pragma once

#include <functional>

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Cheers the hero on, and gives him one of four buffs with every tenth cheer.
class Princess : public Pet {
 public:
  // The rarest of the four, which does what all the others do.
  static constexpr E_PRINCESS_BUFF bestBuff = 4;

  static Princess* create() { return make<Princess>(pet::princess); }
  void setPlace(E_PLACE place) override;
  void update(float seconds) override;

  // Is told the buff and its seconds.
  using BuffListener = std::function<void(E_PRINCESS_BUFF, float)>;
  void setBuffListener(BuffListener listener) { _onBuff = std::move(listener); }

 private:
  E_PRINCESS_BUFF rollBuff();

  BuffListener _onBuff;
  // Cheers since the last buff.
  int _turns = 0;
  // In the prison a costume set makes up for a weaker buff with the best one.
  bool _owesBestBuff = false;
};
