#pragma once

#include <algorithm>

#include "engine/base/Color.h"
#include "engine/base/Ref.h"
#include "game/player/Pets.h"

// One colour in which a pet's skin can be worn.
class InfoCustomizePetSkin : public Ref {
 public:
  static InfoCustomizePetSkin* create() { return make<InfoCustomizePetSkin>(); }
  bool init() { return true; }

  E_PET getPetType() const { return _pet; }
  void setPetType(E_PET pet) { _pet = pet; }
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  Rgb getColor() const { return _color; }
  // Each from 0 to 255; fractions are dropped.
  void setColor(float red, float green, float blue) { _color = {toByte(red), toByte(green), toByte(blue)}; }

 private:
  static uint8_t toByte(float value) { return static_cast<uint8_t>(std::clamp(value, 0.f, 255.f)); }

  E_PET _pet = pet::chick;
  int _idx = 0;
  Rgb _color;
};
