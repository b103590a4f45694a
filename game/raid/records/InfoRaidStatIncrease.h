#pragma once

#include "engine/base/Ref.h"

// What each of the raid's stats gives at one level. All but the damage are fractions: 0.25 is 25 percent.
class InfoRaidStatIncrease : public Ref {
 public:
  static InfoRaidStatIncrease* create() { return make<InfoRaidStatIncrease>(); }
  bool init() { return true; }

  int getLv() const { return _level; }
  void setLv(int level) { _level = level; }
  int getDmg() const { return _damage; }
  void setDmg(int damage) { _damage = damage; }
  double getCriDmg() const { return _criticalDamage; }
  void setCriDmg(double damage) { _criticalDamage = damage; }
  double getCriRate() const { return _criticalRate; }
  void setCriRate(double rate) { _criticalRate = rate; }
  double getDoubleRate() const { return _doubleRate; }
  void setDoubleRate(double rate) { _doubleRate = rate; }

 private:
  int _level = 0;
  int _damage = 0;
  double _criticalDamage = 0;
  double _criticalRate = 0;
  double _doubleRate = 0;
};
