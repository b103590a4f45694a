#pragma once

#include "engine/base/Ref.h"
#include "game/core/Json.h"

// What one level of one loot costs.
class InfoLootLevel : public Ref {
 public:
  static InfoLootLevel* create(const Json& row) { return make<InfoLootLevel>(row); }
  bool init(const Json& row) {
    _idx = row["idx"].toInt();
    _level = row["level"].toInt();
    _count = row["count"].toCount();
    return true;
  }

  // The loot's number.
  int getIdx() const { return _idx; }
  int getLevel() const { return _level; }
  // The copies that lead to this level from the one below.
  int getCount() const { return _count; }

 private:
  int _idx = 0;
  int _level = 0;
  int _count = 0;
};
