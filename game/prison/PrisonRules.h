#pragma once

// The numbers on which the game and the server agree for the prison.
namespace prisonRules {

// A heart grows back in this time.
inline constexpr int secondsPerHeart = 900;
inline constexpr int heartsPerVideo = 2;
// Every so many monsters one is a chest with keys.
inline constexpr int monstersPerChest = 20;
// The kills of one day that open the hell prison for good.
inline constexpr int killsToOpenHell = 8000;
// A quest of this "type" counts runs; all others count kills.
inline constexpr int questOfRuns = 1;
// The points for which Baphomet gives a ticket; fewer with his costume set.
inline constexpr int giftPoints = 2500, giftPointsWithSet = 2000;
inline constexpr int bafometzSet = 33;
// The helltrium for which Beelzebub gives his jewel.
inline constexpr int hellPointsForJewel = 1000;

}  // namespace prisonRules
