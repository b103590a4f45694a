#pragma once

// What the game and the server both know of the cooperative event.
namespace cooperation {

// The types of its missions. The game reports the revivals; the server sees the others itself.
inline constexpr int revivals = 1, dailyMissions = 2, prisonRuns = 3, visits = 4;
// Stands for the player's own ladder where a type is asked for.
inline constexpr int personalLadder = 101;

// What a player needs to join.
inline constexpr int firstFloor = 300, prisonRunsNeeded = 1;

// The code of a refusal when the event doesn't run.
inline constexpr int isOver = 2;

}  // namespace cooperation
