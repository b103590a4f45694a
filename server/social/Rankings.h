#pragma once

#include <cstdint>
#include <vector>

#include "game/social/ranking/E_RANK_LOCAL_TYPE.h"

class Call;

// The leaderboards. A feature with a season keeps its board up to date, and all else follows from that:
//
//   rankings::post(call, E_RANK_LOCAL_TYPE::RAID, call.player, damageOfSeason);
//
namespace rankings {

using Board = E_RANK_LOCAL_TYPE;

// Somebody's place on a board. Without a score, all but the player is 0.
struct Standing {
  int player = 0;
  int64_t score = 0;
  // Rank 1 is the best. Of two equal scores the earlier one is better.
  int rank = 0;
  // He is among this many percent of the best, from 1 to 100.
  int percentage = 0;
  // Only the raid has tiers; tier 1 is the best.
  int tier = 0;
};

// Replaces the score of a real player or a sample. One that is not above 0 takes him off the board.
void post(Call& call, Board board, int player, int64_t score);
// Empties the board for the next season.
void resetSeason(Call& call, Board board);

// All who have a score, the best first.
std::vector<Standing> standings(Call& call, Board board);
Standing standingOf(const std::vector<Standing>& standings, int player);
inline Standing standingOf(Call& call, Board board, int player) {
  return standingOf(standings(call, board), player);
}

}  // namespace rankings
