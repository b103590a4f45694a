#pragma once

#include "engine/nodes/Layer.h"
#include "game/player/E_PLACE.h"

namespace Model {

// Base of the figures that fight. A character is as wide as the window; its figure is drawn on a small square
// layer at the character's position. Pets and effects that go with the figure are added there.
class Character : public Layer {
 public:
  Layer* getLayerCharacter() const { return _layer; }
  E_PLACE getPlace() const { return _place; }
  void setPlace(E_PLACE place) { _place = place; }
  // Off, the figure shows its parts also while a skin is worn, from its next change of looks on.
  void setSkinUse(bool on) { _usesSkin = on; }

 protected:
  static constexpr float figureSide = 232;

  // The anchor is the point of the figure's layer that stands at the character's position.
  bool initFigure(E_PLACE place, Vec2 anchor, float side = figureSide);
  bool isDevil() const { return _place == E_PLACE::DEVIL; }
  // How much the pixel art of the place is enlarged.
  float pixelScale() const { return isDevil() ? 3 : 4; }
  // The time of one picture of a walk; the ways between two monsters are measured in it.
  float stepSeconds() const;
  // Whether the next monster is the first of its floor, to which the hero walks in from the left.
  bool isFloorStart() const;
  // Where the feet stand in the normal world, whose fight takes the upper `battleHeight` of the stage.
  static float groundLine(const Node& stage, float battleHeight);

  E_PLACE _place = E_PLACE::NORMAL;
  Layer* _layer = nullptr;
  bool _usesSkin = true;
};

}  // namespace Model
