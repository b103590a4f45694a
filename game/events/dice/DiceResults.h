#pragma once

// The codes with which the requests of the board game and of the fishing end.
namespace diceResult {

// The game's own, when no sound reply has come.
inline constexpr int noReply = -1;
inline constexpr int tooPoor = 0;
inline constexpr int done = 1;
inline constexpr int notRunning = 2;
inline constexpr int noVideosLeft = 4;
inline constexpr int soldOut = 6;

}  // namespace diceResult
