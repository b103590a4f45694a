#pragma once

// The numbers on which the game and the server agree for the prison.
namespace prisonRules {

// A heart grows back in this time.
inline constexpr int secondsPerHeart = 900;
inline constexpr int heartsPerVideo = 2;
// A quest of this "type" counts runs; all others count kills.
inline constexpr int questOfRuns = 1;

}  // namespace prisonRules
