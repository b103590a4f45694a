#pragma once

#include <array>

#include "game/core/items/E_ITEMS.h"

// The grades of loots and of their pieces, from 0. The tables and the pictures count them from 1.
enum E_LOOT_PIECE_GRADE : int { LOOT_COMMON, LOOT_RARE, LOOT_SPECIAL, LOOT_LEGEND };

namespace loots {

inline constexpr std::array grades{LOOT_COMMON, LOOT_RARE, LOOT_SPECIAL, LOOT_LEGEND};

// A number for each grade.
template <class Number>
using ByGrade = std::array<Number, grades.size()>;

constexpr E_ITEMS pieceOf(E_LOOT_PIECE_GRADE grade) {
  return static_cast<E_ITEMS>(static_cast<int>(E_ITEMS::LOOT_PIECE_1) + grade);
}

// What the table of pieces calls the chance of a loot of each grade, and a request the count of its pieces.
inline constexpr ByGrade<const char*> rateColumns{"grade_1_rate", "grade_2_rate", "grade_3_rate",
                                                  "grade_4_rate"};
inline constexpr ByGrade<const char*> countFields{"_normal_count", "_rare_count", "_special_count",
                                                  "_legend_count"};

}  // namespace loots
