#pragma once

#include "engine/base/Ref.h"
#include "game/core/Json.h"
#include "game/expedition/loots/LootGrades.h"

// What a piece of one grade does for the chances of a synthesis.
class InfoLootSyntheticPer : public Ref {
 public:
  static InfoLootSyntheticPer* create(const Json& row) { return make<InfoLootSyntheticPer>(row); }
  bool init(const Json& row) {
    _grade = row["idx"].toInt();
    for (const auto loot : loots::grades) _rates[loot] = row[loots::rateColumns[loot]].toInt() * 0.01f;
    return true;
  }

  // The piece's grade, from 1.
  int getGrade() const { return _grade; }
  // The percentage points that one piece adds to the chance of a loot of that grade.
  float getRate(E_LOOT_PIECE_GRADE loot) const { return _rates[loot]; }

 private:
  int _grade = 0;
  loots::ByGrade<float> _rates{};
};
