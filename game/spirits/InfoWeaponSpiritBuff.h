#pragma once

#include "engine/base/Ref.h"

// What a worn weapon spirit does from time to time.
// TODO(spirits): its times and colour.
class InfoWeaponSpiritBuff : public Ref {
 public:
  static constexpr int damage = 1;

  static InfoWeaponSpiritBuff* create() { return make<InfoWeaponSpiritBuff>(); }
  bool init() { return true; }

  int getType() const { return _type; }
  void setType(int type) { _type = type; }
  // A factor.
  int getIncreases() const { return _increases; }
  void setIncreases(int increases) { _increases = increases; }

 private:
  int _type = 0;
  int _increases = 0;
};
