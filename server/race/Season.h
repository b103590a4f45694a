#pragma once

#include <cstdint>

#include "game/core/Json.h"

class Call;

// The seasons of the horse race, and their ranking by the coins that bets have won.
namespace race {

// Nobody holds more race coins: the game counts them in doubles, which are exact up to here.
inline constexpr int64_t mostCoins = 1'000'000'000'000'000;

struct Season {
  // False when neither a season nor the days after one run.
  explicit operator bool() const { return firstDay > 0; }

  // It tells the seasons apart.
  int firstDay = 0;
  // In the days after it, the ranking stands and its rewards are fetched.
  bool isOver = false;
};

// The season of today, with its ranking brought up to date.
Season season(Call& call);
// Once the days after a season are over, who hasn't fetched his reward gets it by mail. A visit to the races
// sees to that, and so does the start of the game.
void closeLastSeason(Call& call);
// Pays the player for his rank, once.
void payRankReward(Call& call, const Season& ended);
// What the calendar says besides the days.
Json settings(Call& call);

}  // namespace race
