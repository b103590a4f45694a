// The raid's seasons, and what their ranks earn.

#include "server/base/Call.h"
#include "server/missions/Badges.h"
#include "server/raid/RaidState.h"
#include "server/social/People.h"
#include "server/social/Rankings.h"

namespace {

constexpr auto board = rankings::Board::RAID;

raid::Season lastSeason(Call& call) {
  Document& common = raid::commonState(call);
  return {common["number"].toInt(), common["start"].toInt64(), common["end"].toInt64()};
}

// Each player's rank waits in his document until he next asks.
void close(Call& call, const raid::Season& season) {
  raid::letSamplesAttack(call, season, season.end);
  for (const rankings::Standing& standing : rankings::standings(call, board)) {
    if (people::isSample(standing.player)) continue;
    call.documentOf(standing.player, "raid")["ranks"].push(JsonText::object(
        {{"season", season.number}, {"rank", standing.rank}, {"percentage", standing.percentage}}));
  }
  rankings::resetSeason(call, board);
}

void begin(Call& call, int number) {
  const Calendar today = call.today();
  raid::commonState(call) = JsonText::object({{"number", number},
                                              {"start", Calendar::startOf(today.day() - today.weekday())},
                                              {"end", today.nextWeek()}});
}

bool earns(const Json& row, Document& standing) {
  enum { oneRank, ranks, percentages };
  const int from = row["condition1"].toInt(), to = row["condition2"].toInt();
  const int rank = standing["rank"].toInt(), percentage = standing["percentage"].toInt();
  switch (row["rank_type"].toInt()) {
    case oneRank:
      return rank == from;
    case ranks:
      return from <= rank && rank <= to;
    case percentages:
      return from <= percentage && percentage <= to;
    default:
      return false;
  }
}

void pay(Call& call, const Json& row, int season) {
  for (const Json item : Json::parse(row["reward"].toText())) {
    const int idx = item["idx"].toInt(), params = item["type_params"].toInt();
    if (E_ITEMS(idx) == E_ITEMS::BADGE) {
      badges::award(call, params, season);
    } else {
      call.wallet().pay({idx, params}, item["count"].toInt64());
    }
  }
}

}  // namespace

Document& raid::commonState(Call& call) {
  return call.shared("raid");
}

raid::Season raid::season(Call& call) {
  const Season last = lastSeason(call);
  if (call.now < last.end) return last;
  if (last.number > 0) close(call, last);
  begin(call, last.number + 1);
  return lastSeason(call);
}

bool raid::isOfSeason(Call& call) {
  return call.fields["_season"].toInt() == season(call).number;
}

void raid::payRankRewards(Call& call) {
  constexpr E_TABLE table = E_TABLE::NEW_RAID_RANK_REWARD;
  constexpr int anySeason = 0;
  Document& ranks = call.document("raid")["ranks"];
  for (Document& standing : ranks.list()) {
    const int season = standing["season"].toInt();
    const int rowsOf = call.tables.row(table, season, "seasonidx") ? season : anySeason;
    for (const Json row : call.tables.rows(table)) {
      if (row["seasonidx"].toInt() == rowsOf && earns(row, standing)) pay(call, row, season);
    }
  }
  ranks.clear();
}
