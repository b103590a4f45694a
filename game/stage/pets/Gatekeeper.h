#pragma once

#include <functional>

#include "game/player/Pets.h"
#include "game/stage/pets/Pet.h"

// Gives the hero of the devil world one of four buffs whenever its cool time is over.
class Gatekeeper : public Pet {
 public:
  static Gatekeeper* create() { return make<Gatekeeper>(pet::gatekeeper); }
  void update(float seconds) override;

  // Is told the buff and its seconds.
  using BuffListener = std::function<void(E_GATEKEEPER_BUFF, float)>;
  void setBuffListener(BuffListener listener) { _onBuff = std::move(listener); }

 private:
  BuffListener _onBuff;
};
