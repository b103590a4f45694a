#pragma once

#include <array>

// The shape of a bingo card, for the game and the server. Positions run row by row from 1; the lines go on
// counting after them: the columns, the rows, then the falling and the rising diagonal.
namespace bingo {

inline constexpr int side = 5, cellCount = side * side, lineCount = 2 * side + 2;
inline constexpr int firstColumn = cellCount + 1, firstRow = firstColumn + side;
inline constexpr int fallingDiagonal = firstRow + side, risingDiagonal = fallingDiagonal + 1;

constexpr bool isLine(int line) {
  return line >= firstColumn && line <= risingDiagonal;
}

// From the top down, or from the left.
constexpr std::array<int, side> positionsOf(int line) {
  std::array<int, side> positions{};
  for (int step = 0; step < side; ++step) {
    const bool isRow = line >= firstRow && line < fallingDiagonal;
    const int column = line < firstRow ? line - firstColumn : line == risingDiagonal ? side - 1 - step : step;
    positions[step] = (isRow ? line - firstRow : step) * side + column + 1;
  }
  return positions;
}

}  // namespace bingo
