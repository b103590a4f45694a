#pragma once

#include "engine/nodes/Node.h"

class InfoWeaponSpirit;

// A row of the spirits' list: what their grade gives together, and below it a box for each, which opens it.
class SpiritRow : public Node {
 public:
  static constexpr size_t columns = 4;
  static constexpr float rowHeight = 350;

  // The row with that index of all the spirits.
  static SpiritRow* create(float width, const Vector<InfoWeaponSpirit*>& spirits, int row) {
    return make<SpiritRow>(width, spirits, row * columns);
  }
  bool init(float width, const Vector<InfoWeaponSpirit*>& spirits, size_t first);
};
