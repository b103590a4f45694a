#pragma once

#include "engine/base/Ref.h"

// One kind of piece that came out of the opened boxes.
class InfoPetEquipDraw : public Ref {
 public:
  static InfoPetEquipDraw* create() { return make<InfoPetEquipDraw>(); }
  bool init() { return true; }

  // The number of the piece.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // How many copies there were.
  int getCount() const { return _count; }
  void setCount(int count) { _count = count; }

 private:
  int _idx = 0;
  int _count = 0;
};
