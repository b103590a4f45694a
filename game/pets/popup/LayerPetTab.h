#pragma once

#include "engine/nodes/ColorLayer.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

// Base of the four pages of the pet popup. A page belongs to one pet.
class LayerPetTab : public ColorLayer {
 public:
  virtual bool init(Size size, E_PLACE place, E_PET pet);

 protected:
  virtual void initUi() = 0;

  // The colour of what the pet has not reached yet.
  static constexpr Rgb unreached{128, 128, 128};

  E_PLACE _place = E_PLACE::NORMAL;
  E_PET _pet = 0;
};
