#pragma once

#include <algorithm>

#include "engine/base/Ref.h"

// What an ability gives at one grade.
class InfoAdventurePartyAbilityEffect : public Ref {
 public:
  static InfoAdventurePartyAbilityEffect* create() { return make<InfoAdventurePartyAbilityEffect>(); }
  bool init() { return true; }

  int getGrade() const { return _grade; }
  void setGrade(int grade) { _grade = grade; }
  double getEffectMin() const { return _min; }
  void setEffectMin(double effect) { _min = effect; }
  double getEffectMax() const { return _max; }
  void setEffectMax(double effect) { _max = effect; }

  // The effect rises in steps with the level of the party, and goes on beyond the maximum.
  double getEffect(int partyLevel) const {
    constexpr int levelsOfStep = 8, stepsToMax = 5;
    const int steps = std::max(partyLevel, 1) / levelsOfStep;
    return _min + (_max - _min) / stepsToMax * steps;
  }

 private:
  int _grade = 0;
  double _min = 0;
  double _max = 0;
};
