#pragma once

#include "engine/nodes/Layer.h"
#include "game/player/E_PLACE.h"

namespace Model {

// Base of the figures that fight. A figure is drawn on a layer of its own, whose bottom right corner stands
// at the character's position; pets and effects that go with it are added there.
class Character : public Layer {
 public:
  Layer* getLayerCharacter() const { return _layer; }
  E_PLACE getPlace() const { return _place; }

 protected:
  E_PLACE _place = E_PLACE::NORMAL;
  Layer* _layer = nullptr;
};

}  // namespace Model
