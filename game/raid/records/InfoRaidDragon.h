#pragma once

#include "engine/base/Ref.h"

// One dragon of the chain that a season's damage wears down.
class InfoRaidDragon : public Ref {
 public:
  static InfoRaidDragon* create() { return make<InfoRaidDragon>(); }
  bool init() { return true; }

  int getLevel() const { return _level; }
  void setLevel(int level) { _level = level; }
  double getHP() const { return _hitPoints; }
  void setHP(double hitPoints) { _hitPoints = hitPoints; }

 private:
  int _level = 0;
  double _hitPoints = 0;
};
