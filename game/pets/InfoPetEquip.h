#pragma once

#include "engine/base/Ref.h"

// A piece of pet equipment and what the player has of it.
// TODO(pets): its texts, slot and the values of its effect.
class InfoPetEquip : public Ref {
 public:
  static InfoPetEquip* create() { return make<InfoPetEquip>(); }
  bool init() { return true; }

  // 0 while not owned.
  int getLevel() const { return _level; }
  void setLevel(int level) { _level = level; }
  int getAmount() const { return _amount; }
  void setAmount(int amount) { _amount = amount; }

 private:
  int _level = 0;
  int _amount = 0;
};
