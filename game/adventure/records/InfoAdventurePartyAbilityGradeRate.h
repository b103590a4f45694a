#pragma once

#include "engine/base/Color.h"
#include "engine/base/Ref.h"

// One grade of the ability draw: how often it comes, and its colour.
class InfoAdventurePartyAbilityGradeRate : public Ref {
 public:
  static InfoAdventurePartyAbilityGradeRate* create() { return make<InfoAdventurePartyAbilityGradeRate>(); }
  bool init() { return true; }

  int getGrade() const { return _grade; }
  void setGrade(int grade) { _grade = grade; }
  // Its weight among the grades; all together weigh 1000.
  double getRate() const { return _rate; }
  void setRate(double rate) { _rate = rate; }
  Rgb getColor() const { return _color; }
  void setColor(Rgb color) { _color = color; }

 private:
  int _grade = 0;
  double _rate = 0;
  Rgb _color = Rgb::black;
};
