#pragma once

#include "engine/nodes/Node.h"

class InfoWeaponSpiritBuff;

// The sign of a weapon spirit's buff above the hero's head: a burst, out of which come its icon and sparks.
// Its tag is the number of the buff.
class SpiritGlow : public Node {
 public:
  // The size is that of the hero's figure.
  static SpiritGlow* create(const InfoWeaponSpiritBuff& buff, Size size) {
    return make<SpiritGlow>(buff, size);
  }
  virtual bool init(const InfoWeaponSpiritBuff& buff, Size size);
  using Node::init;
};
