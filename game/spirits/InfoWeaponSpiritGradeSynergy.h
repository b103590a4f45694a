#pragma once

#include "engine/base/Ref.h"

// What the spirits of one grade give together.
class InfoWeaponSpiritGradeSynergy : public Ref {
 public:
  static InfoWeaponSpiritGradeSynergy* create() { return make<InfoWeaponSpiritGradeSynergy>(); }
  bool init() { return true; }

  int getGrade() const { return _grade; }
  void setGrade(int grade) { _grade = grade; }
  // Percent for each of their levels, and for each of their smelting steps.
  double getIncreasesLv() const { return _perLevel; }
  void setIncreasesLv(double percent) { _perLevel = percent; }
  double getIncreasesSmelting() const { return _perSmelting; }
  void setIncreasesSmelting(double percent) { _perSmelting = percent; }

 private:
  int _grade = 0;
  double _perLevel = 0;
  double _perSmelting = 0;
};
