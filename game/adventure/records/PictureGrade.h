#pragma once

#include <algorithm>

// Which of its pictures, from 1, shows something at a level. The last one is kept for the highest level.
constexpr int pictureGrade(int level, int maxLevel, int grades) {
  const int levelsOfGrade = maxLevel / grades;
  return levelsOfGrade > 0 ? std::clamp(level / levelsOfGrade, 1, grades) : 1;
}
