#pragma once

#include "engine/base/Ref.h"

// A level of spirit summoning, and the mileage that it takes.
class InfoRaidMileageLv : public Ref {
 public:
  static InfoRaidMileageLv* create() { return make<InfoRaidMileageLv>(); }
  bool init() { return true; }

  int getLv() const { return _level; }
  void setLv(int level) { _level = level; }
  int getValue() const { return _value; }
  void setValue(int value) { _value = value; }

 private:
  int _level = 0;
  int _value = 0;
};
