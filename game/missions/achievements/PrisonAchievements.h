#pragma once

// The numbers on which the game and the server agree for the prison's achievements.
namespace prisonAchievement {

// The list of goals that both prisons share.
inline constexpr int list = 0;

// What a goal counts: the column "kind" of its table.
enum Kind : int {
  // The server sees these in the results of the runs.
  RUNS = 1,
  MOST_KILLS = 2,
  // The device reports these.
  COSTUMES = 3,
  COSTUME_SETS = 4,
  OWNS_PRISON_PET = 5,
  OWNS_PRISON_JEWEL = 10,
};

// The premium skin for finishing all goals.
inline constexpr int skin = 12;

}  // namespace prisonAchievement
