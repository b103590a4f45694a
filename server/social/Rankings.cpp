#include "server/social/Rankings.h"

#include <algorithm>

#include "game/social/ranking/RankingManager.h"
#include "server/base/Call.h"
#include "server/raid/Raid.h"
#include "server/social/People.h"

using rankings::Board;
using rankings::Standing;

namespace {

constexpr int pageSize = RankingManager::pageSize;

// Under each player's number stand his score, and the turn at which he posted it.
Document& postsOn(Call& call, Board board) {
  return call.shared("rankings")[static_cast<int>(board)];
}

}  // namespace

void rankings::post(Call& call, Board board, int player, int64_t score) {
  Document& posted = postsOn(call, board)[player];
  if (posted["score"].toInt64() == score) return;
  posted["score"] = score;
  posted["turn"] = (call.shared("rankings")["turns"] += 1).toInt64();
}

void rankings::resetSeason(Call& call, Board board) {
  postsOn(call, board).clear();
}

std::vector<Standing> rankings::standings(Call& call, Board board) {
  Document& posts = postsOn(call, board);
  std::vector<Standing> all;
  for (const int player : people::all(call)) {
    // The samples have always been on their floors.
    const bool isGiven = board == Board::HIGH_FLOOR && people::isSample(player);
    const int64_t score = isGiven ? people::find(call, player).highFloor : posts[player]["score"].toInt64();
    if (score > 0) all.push_back({player, score});
  }
  std::stable_sort(all.begin(), all.end(), [&](const Standing& a, const Standing& b) {
    if (a.score != b.score) return a.score > b.score;
    return posts[a.player]["turn"].toInt64() < posts[b.player]["turn"].toInt64();
  });
  const int count = static_cast<int>(all.size());
  for (int ahead = 0; ahead < count; ++ahead) {
    Standing& standing = all[ahead];
    standing.rank = ahead + 1;
    standing.percentage = ahead * 100 / count + 1;
    if (board == Board::RAID) standing.tier = raid::tierOf(call, standing.percentage);
  }
  return all;
}

Standing rankings::standingOf(const std::vector<Standing>& standings, int player) {
  const auto found = std::find_if(standings.begin(), standings.end(),
                                  [player](const Standing& standing) { return standing.player == player; });
  return found == standings.end() ? Standing{player} : *found;
}

// --- What the game asks ----------------------------------------------------------------------------------

namespace {

using Standings = std::vector<Standing>;

// At most that many, from an index on.
JsonText listed(Call& call, const Standings& standings, int first, int count) {
  JsonText list = JsonText::list();
  for (int i = first; i < first + count && i < std::ssize(standings); ++i) {
    const people::Person person = people::find(call, standings[i].player);
    list.add(JsonText::object({{"rank", standings[i].rank},
                               {"score", standings[i].score},
                               {"nick", person.shownName()},
                               {"useridx", std::to_string(person.idx)},
                               {"platform", person.platform},
                               {"skin", person.skin},
                               {"costume", person.costume},
                               {"weapons", person.weapon}}));
  }
  return list;
}

JsonText ownRank(const Standing& mine) {
  return JsonText::object(
      {{"rank", mine.rank}, {"score", mine.score}, {"tier", mine.tier}, {"percentage", mine.percentage}});
}

// A page of `shown` that begins at the index, with the podium and the player's own place among all.
JsonText boardReply(Call& call, const Standings& all, const Standings& shown, int first) {
  constexpr int onPodium = 3;
  return JsonText::object({{"_result", 1},
                           {"_ranklist", listed(call, shown, first, pageSize)},
                           {"_top_rank", listed(call, all, 0, onPodium)},
                           {"_my_rank", ownRank(rankings::standingOf(all, call.player))}});
}

// The page that was asked for. A player who isn't among those shown finds the first one as his own.
JsonText pageReply(Call& call, const Standings& all, const Standings& shown) {
  const int count = static_cast<int>(shown.size()), lastPage = std::max(1, (count + pageSize - 1) / pageSize);
  int page = call.fields["_page"].toInt();
  if (page == RankingManager::ownPage) {
    // Those shown have ranks that follow one another.
    const int rank = rankings::standingOf(shown, call.player).rank;
    page = rank == 0 ? 1 : (rank - shown.front().rank) / pageSize + 1;
  }
  page = std::clamp(page, 1, lastPage);
  return boardReply(call, all, shown, (page - 1) * pageSize).add("_page", page).add("_max_page", lastPage);
}

Answer reportFloor(Call& call) {
  const int floor = call.fields["_score"].toInt(-1);
  if (floor < 0 || call.fields["_ranktype"].toInt() != static_cast<int>(E_RANK_TYPE::FLOOR))
    return Answer::refusal(0);
  people::reportedFloorOf(call, call.player) = floor;
  rankings::post(call, Board::HIGH_FLOOR, call.player, floor);
  const Standing mine = rankings::standingOf(call, Board::HIGH_FLOOR, call.player);
  return JsonText::object({{"_result", 1}, {"_my_rank", ownRank(mine)}});
}

// The player stands in the middle, as far as the ends of the board allow.
Answer floors(Call& call) {
  const Standings all = rankings::standings(call, Board::HIGH_FLOOR);
  const int count = static_cast<int>(all.size()), rank = rankings::standingOf(all, call.player).rank;
  const int first = (rank == 0 ? count : rank) - 1 - pageSize / 2;
  return boardReply(call, all, all, std::clamp(first, 0, std::max(0, count - pageSize)));
}

// The player's own page lies in the tier that he has now, whichever one his game remembers.
Answer raidTier(Call& call) {
  const Standings all = rankings::standings(call, Board::RAID);
  int tier = call.fields["_tier"].toInt();
  if (call.fields["_page"].toInt() == RankingManager::ownPage)
    tier = rankings::standingOf(all, call.player).tier;
  Standings shown = all;
  if (tier != RankingManager::allTiers)
    std::erase_if(shown, [tier](const Standing& standing) { return standing.tier != tier; });
  return pageReply(call, all, shown).add("_tier", tier);
}

Answer race(Call& call) {
  const Standings all = rankings::standings(call, Board::EVENT_RACE);
  return pageReply(call, all, all);
}

const Paths paths = {{"POST /dungeonRanking/update", reportFloor},
                     {"GET /dungeonRanking/info/%d/%d", floors},
                     {"POST /new/raid/ranking/info", raidTier},
                     {"POST /event/race/rank/info", race}};

}  // namespace
