#pragma once

#include <string>

#include "engine/base/Ref.h"

class Json;

// One loot of the catalogue, and how far the player has got with it.
class InfoLoot : public Ref {
 public:
  static InfoLoot* create(const Json& row) { return make<InfoLoot>(row); }
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  // From 1, common, to 4, legend.
  int getGrade() const { return _grade; }
  std::string getName() const;
  std::string getDesc() const;

  // At level 0 the player doesn't own it yet, whatever copies he has.
  int getLevel() const { return _level; }
  void setLevel(int level) { _level = level; }
  // The copies that no level has used up.
  int getCount() const { return _count; }
  void setCount(int count) { _count = count; }

  // What it adds to the damage at its level, as a fraction.
  double getEffect() const { return _level > 0 ? _effectDefault + _effectIncreasing * (_level - 1) : 0; }

 private:
  int _idx = 0;
  int _grade = 0;
  std::string _nameKey, _descKey;
  double _effectDefault = 0, _effectIncreasing = 0;
  int _level = 0;
  int _count = 0;
};
