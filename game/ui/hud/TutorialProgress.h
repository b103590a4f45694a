#pragma once

#include <utility>

// What the tutorial leads the player through. Tables and saves know the numbers.
enum class PROGRESS_MAIN : int {
  NONE = 0,
  QUEST = 1,
  WEAPON = 2,
  ARTIFACT = 3,
  PET = 4,
  COSTUME = 7,
  PRISON = 8,
  FLOOR = 9,
  RAID = 10,
  FINISHED = 11,
};

// What the finger points at.
enum class PROGRESS_SUB : int {
  NOTHING = 0,
  MISSION = 1,  // a new special mission
  REWARD = 2,   // the mission is done and can be claimed
  // The growth cells that the mission needs, one after the other.
  FIRST_CELL = 3,
  SECOND_CELL = 4,
  THIRD_CELL = 5,
};

using TutorialProgress = std::pair<PROGRESS_MAIN, PROGRESS_SUB>;
