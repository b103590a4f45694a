#pragma once

#include <string>

#include "engine/base/Ref.h"

class Json;

// One premium skin of the hero.
class InfoCostumeSkin : public Ref {
 public:
  static InfoCostumeSkin* create(const Json& row) { return make<InfoCostumeSkin>(row); }
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  int getSort() const { return _sort; }
  void setSort(int sort) { _sort = sort; }
  std::string getName() const;

  // Whether the skin's own bonus is more damage, the only kind that counts.
  bool raisesDamage() const { return _buffType == "ALL_DAMAGE"; }
  // The bonus as a fraction: 0.1 means a tenth more.
  double getBuffStrength() const { return _buffStrength; }

 private:
  int _idx = -1;
  int _sort = 0;
  std::string _nameKey;
  std::string _buffType;
  double _buffStrength = 0;
};
