#pragma once

#include <array>
#include <cstdint>

#include "server/raid/Raid.h"

// What the season, the attacks and the sample players need of each other.
namespace raid {

// The levels of the four stats, in the order of their numbers.
using StatLevels = std::array<int, 4>;
struct Blow {
  int64_t damage;
  bool isCritical, isDouble;
};
// One attack of somebody with these stats and so many percent more.
Blow rollBlow(Call& call, const StatLevels& levels, int64_t bonusPercent);

// What belongs to all in this season: the "cooperation" points, and how far the "samples" have come.
Document& commonState(Call& call);
// What the cooperation gauge shows; it begins anew each time it is full.
int64_t gaugePoints(Call& call);
// The honor for each time that it has filled since somebody's last attack; `state` is his of the season.
int64_t unpaidHonor(Call& call, Document& state);
// The levels that his experience is enough for and that he hasn't raised yet.
int levelsToRaise(Call& call, Document& state);
// The player's day: the "attacks" that are left, those taken for "videos" and "bought", and "ball_videos".
Document& todayOf(Call& call);

// The sample players make the attacks that they had time for until a moment.
void letSamplesAttack(Call& call, const Season& season, int64_t until);
// Pays the player for his ranks in the seasons that have ended since he last asked.
void payRankRewards(Call& call);

}  // namespace raid
