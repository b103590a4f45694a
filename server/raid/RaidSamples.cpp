// The sample players attack the dragons too, so that a lone player has rivals and helpers.

#include "server/base/Call.h"
#include "server/raid/RaidState.h"
#include "server/social/People.h"
#include "server/social/Rankings.h"

namespace {

constexpr int firstFloor = 1000;

// Those who have come further are keener: 1 to 4 attacks a day at first, 8 to 11 beyond floor 100,000.
int drawAttacksPerDay(Call& call, int floor) {
  int least = 1;
  for (int reached = 2 * firstFloor; reached <= floor; reached *= 2) ++least;
  return call.dice.between(least, least + 3);
}

// A sample earns an ability point with every other attack, and spends half of them on damage.
raid::StatLevels statsAfter(int attacks) {
  const int points = attacks / 2;
  return {points / 2, points / 6, points / 6, points / 6};
}

}  // namespace

void raid::letSamplesAttack(Call& call, const Season& season, int64_t until) {
  Document& common = commonState(call);
  for (const int player : people::all(call)) {
    const int floor = people::sampleOf(call, player)["floor"].toInt();
    if (floor < firstFloor) continue;
    Document& sample = common["samples"][player];
    if (!sample["per_day"]) sample["per_day"] = drawAttacksPerDay(call, floor);
    const int64_t due = (until - season.start) * sample["per_day"].toInt() / Calendar::secondsPerDay;
    for (Document& made = sample["attacks"]; made.toInt() < due; made += 1) {
      sample["damage"] += rollBlow(call, statsAfter(made.toInt()), 0).damage;
      common["cooperation"] += 1;
    }
    rankings::post(call, rankings::Board::RAID, player, sample["damage"].toInt64());
  }
}
