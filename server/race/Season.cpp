#include "server/race/Season.h"

#include <algorithm>
#include <cmath>

#include "game/core/calendar/TimedEvents.h"
#include "server/account/Mail.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/social/People.h"
#include "server/social/Rankings.h"

namespace {

constexpr auto board = rankings::Board::EVENT_RACE;

int daysOfSeason(Call& call) {
  return call.tables.row(E_TABLE::EVENT_DATE, timedEvent::horseRace, "event_idx")["days"].toInt();
}

race::Season seasonByCalendar(Call& call) {
  const events::Round round =
      events::runningOrClosing(call, timedEvent::horseRace, timedEvent::horseRaceOver);
  return round ? race::Season{round.firstDay(), call.now >= round.end} : race::Season{};
}

// Nothing for somebody without a rank, or who has had it.
std::string takeRankReward(Call& call, int firstDay, const rankings::Standing& standing) {
  Document& paidFor = call.documentOf(standing.player, "race_reward")["season"];
  if (standing.rank == 0 || paidFor.toInt() == firstDay) return "";
  paidFor = firstDay;
  // The rows go from the best rank down, and the last one is for all the rest.
  std::string reward;
  for (const Json row : call.tables.rows(E_TABLE::EVENT_RACE_RANK_REWARD)) {
    if (row["condition1"].toInt() <= standing.rank) reward = row["reward"].toText();
  }
  return reward;
}

void mailRankRewards(Call& call, int firstDay) {
  const std::string title = race::settings(call)["mail_title"].toText();
  for (const rankings::Standing& standing : rankings::standings(call, board)) {
    if (people::isSample(standing.player)) continue;
    if (const std::string reward = takeRankReward(call, firstDay, standing); !reward.empty())
      mail::send(call, standing.player, title + " " + std::to_string(standing.rank), reward);
  }
}

// Each sample stakes what he won the day before. The first one only gets it back; the last one does nearly as
// well as a player who reads the stats, spreads his coins and doubles every race.
void letSamplesBet(Call& call, Document& state, int untilDay) {
  constexpr double growthOverNeighbour = 1.05;
  const double stake = race::settings(call)["first_stake"].toDouble();
  for (int day = state["days"].toInt(); day < untilDay; ++day) {
    double growth = 1;
    for (const int player : people::all(call)) {
      if (!people::isSample(player)) continue;
      Document& sample = state["samples"][player];
      const double luck = call.dice.between(55, 155) / 100.0;
      const double won =
          std::min(sample["last"].toDouble(stake) * growth * luck, static_cast<double>(race::mostCoins));
      sample["last"] = won;
      rankings::post(call, board, player, (sample["won"] += std::llround(won)).toInt64());
      growth *= growthOverNeighbour;
    }
    state["days"] = day + 1;
  }
}

}  // namespace

Json race::settings(Call& call) {
  return events::settings(call, timedEvent::horseRace);
}

void race::closeLastSeason(Call& call) {
  Document& state = call.shared("race");
  const int last = state["season"].toInt();
  if (last == 0 || last == seasonByCalendar(call).firstDay) return;
  letSamplesBet(call, state, daysOfSeason(call));
  mailRankRewards(call, last);
  rankings::resetSeason(call, board);
  state.clear();
}

race::Season race::season(Call& call) {
  const Season now = seasonByCalendar(call);
  if (!now) return now;
  closeLastSeason(call);
  Document& state = call.shared("race").keptFor("season", now.firstDay);
  letSamplesBet(call, state, std::min(call.today().day() - now.firstDay + 1, daysOfSeason(call)));
  return now;
}

void race::payRankReward(Call& call, const Season& ended) {
  call.wallet().pay(takeRankReward(call, ended.firstDay, rankings::standingOf(call, board, call.player)));
}
