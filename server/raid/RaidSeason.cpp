// The raid's seasons, and what their ranks earn.

#include "game/raid/tiers/RankCondition.h"
#include "server/base/Call.h"
#include "server/missions/Badges.h"
#include "server/raid/RaidState.h"
#include "server/social/People.h"
#include "server/social/Rankings.h"

namespace {

constexpr auto board = rankings::Board::RAID;

std::vector<Json> rewardsOf(Call& call, int season) {
  return raid::rankRewardsOf(season, call.tables.rows(E_TABLE::NEW_RAID_RANK_REWARD));
}

// Reads what is stored without ending it, so it may return a season whose time is over. Before the
// first season the number and the end are 0.
raid::Season lastSeason(Call& call) {
  Document& common = raid::commonState(call);
  return {common["number"].toInt(), common["start"].toInt64(), common["end"].toInt64()};
}

// Each player's rank waits in his document until he next asks. The levels that he hasn't raised by now still
// leave him their ability points.
void close(Call& call, const raid::Season& season) {
  // Up to the season's end and not up to now, however late somebody asks. It must come before the
  // standings and the unpaid honor are read, as both depend on these attacks.
  raid::letSamplesAttack(call, season, season.end);
  for (const rankings::Standing& standing : rankings::standings(call, board)) {
    if (people::isSample(standing.player)) continue;
    Document& raider = call.documentOf(standing.player, "raid");
    // Added to a list, since a player who stays away can have the ranks of several seasons
    // waiting. The honor is fixed now because begin wipes the common points it is worked out from.
    raider["ranks"].push(JsonText::object({{"season", season.number},
                                           {"rank", standing.rank},
                                           {"percentage", standing.percentage},
                                           {"honor", raid::unpaidHonor(call, raider["season"])}}));
    raider["points_ever"] += raid::levelsToRaise(call, raider["season"]);
  }
  rankings::resetSeason(call, board);
}

void begin(Call& call, int number) {
  const Calendar today = call.today();
  // Replaces the whole common document, so the gauge and the samples' attacks start afresh too.
  // The season starts with the week even if the first request comes in the middle of it. Weeks in
  // which nobody asked get no number: after season 4 comes 5, however long the gap.
  raid::commonState(call) = JsonText::object({{"number", number},
                                              {"start", Calendar::startOf(today.day() - today.weekday())},
                                              {"end", today.nextWeek()}});
}

void pay(Call& call, const Json& row, int season) {
  for (const Json item : Json::parse(row["reward"].toText())) {
    const int idx = item["idx"].toInt(), params = item["type_params"].toInt();
    if (E_ITEMS(idx) == E_ITEMS::BADGE) {
      // A badge is awarded for the season in which the rank was earned, and its "count" isn't
      // used.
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
  // The end itself no longer belongs to the season.
  if (call.now < last.end) return last;
  // Closing comes before begin, which overwrites what it reads. Nothing that close calls may ask
  // for the season, or it would end up here again without end.
  if (last.number > 0) close(call, last);
  begin(call, last.number + 1);
  return lastSeason(call);
}

bool raid::isOfSeason(Call& call) {
  // This also ends a season that is over, so a game that still sends the old number is refused
  // from then on.
  return call.fields["_season"].toInt() == season(call).number;
}

// While a season ends, its ranks still go by its own rows.
int raid::tierOf(Call& call, int percentage) {
  int tier = 0;
  for (const Json& row : rewardsOf(call, lastSeason(call).number)) {
    const RankCondition condition(row);
    // Rows for single ranks aren't tiers and don't count.
    if (condition.type != E_RAID_TIER_RANK_TYPE::PERCENTAGES) continue;
    ++tier;
    if (condition.isMetBy(0, percentage)) return tier;
  }
  // Whoever meets none of the rows gets the last tier; without such rows it is 0.
  return tier;
}

void raid::payRankRewards(Call& call) {
  Document& ranks = call.document("raid")["ranks"];
  for (Document& standing : ranks.list()) {
    const int season = standing["season"].toInt();
    const int rank = standing["rank"].toInt(), percentage = standing["percentage"].toInt();
    for (const Json& row : rewardsOf(call, season)) {
      // There is no stop at the first match, so somebody can earn several rows at once.
      if (RankCondition(row).isMetBy(rank, percentage)) pay(call, row, season);
    }
    if (const int64_t honor = standing["honor"].toInt64(); honor > 0)
      call.wallet().pay(E_ITEMS::HONOR_POINT, honor);
  }
  call.wallet().joinRewards();
  // Emptied once all is paid, so that the next visit doesn't pay the same ranks again.
  ranks.clear();
}
