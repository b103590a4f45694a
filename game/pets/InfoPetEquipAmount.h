#pragma once

#include "engine/base/Ref.h"

// What it costs to raise a piece of pet equipment by one level.
class InfoPetEquipAmount : public Ref {
 public:
  static InfoPetEquipAmount* create() { return make<InfoPetEquipAmount>(); }
  bool init() { return true; }

  // The level that the piece leaves.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // The spare copies that it takes.
  int getAmount() const { return _amount; }
  void setAmount(int amount) { _amount = amount; }

 private:
  int _idx = 0;
  int _amount = 0;
};
