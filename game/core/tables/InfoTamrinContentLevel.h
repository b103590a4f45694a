#pragma once

#include "engine/base/Ref.h"
#include "game/core/TDouble.h"
#include "game/core/TInteger.h"

// A level of the adventure guild, the relics or the raid, and the experience that it takes in all.
class InfoTamrinContentLevel : public Ref {
 public:
  static InfoTamrinContentLevel* create() { return make<InfoTamrinContentLevel>(); }
  virtual bool init() { return true; }

  int getLevel() const { return _level.valueInt(); }
  void setLevel(int level) { _level = level; }
  double getTotalEXP() const { return _totalExperience; }
  void setTotalEXP(double experience) { _totalExperience = experience; }

 private:
  TInteger _level;
  TDouble _totalExperience;
};
