#pragma once

#include "game/expedition/loots/LootGrades.h"

// The pieces that the player has chosen for a synthesis.
class LootRecipe {
 public:
  // So many make a loot.
  static constexpr int piecesNeeded = 10;

  const loots::ByGrade<int>& pieces() const { return _pieces; }
  int getLootPieceTotalCount() const;
  // One more or one less. The count goes round: from the most that he has and that fits to 0, and back.
  void setLootPieceCount(E_LOOT_PIECE_GRADE grade, int delta);
  // Of a loot of that grade, in percent.
  float chanceOf(E_LOOT_PIECE_GRADE loot) const;

 private:
  loots::ByGrade<int> _pieces{};
};
