// The races of one player: the horses that wait for him, his bets on them, and what those pay. The game runs
// the race, and the server believes the order that it posts.
#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "game/race/E_RACE_ADS.h"
#include "game/race/records/InfoEventRaceHorse.h"
#include "server/base/Call.h"
#include "server/race/Season.h"
#include "server/social/Rankings.h"

namespace {

constexpr int refused = 0, done = 1, closed = 2;
constexpr E_ITEMS coin = E_ITEMS::RACE_COIN;
constexpr int doubled = 2;

// A new season takes the coins of the last one away, and gives the first stake.
Document& recordOf(Call& call, const race::Season& season) {
  Document& record = call.document("race");
  if (record["season"].toInt() != season.firstDay)
    call.wallet().setBalance(coin, race::settings(call)["first_stake"].toInt());
  return record.keptFor("season", season.firstDay);
}

// The race that waits: its "horses", and what videos have bought for it. Null when no bets are taken.
Document* openRace(Call& call) {
  const race::Season season = race::season(call);
  if (!season || season.isOver) return nullptr;
  Document& next = recordOf(call, season)["next"];
  return next["horses"].list().empty() ? nullptr : &next;
}

Document& racesToday(Call& call) {
  return call.document("race")["today"].keptFor("day", call.today().day())["races"];
}

int ticketsLeft(Call& call) {
  return std::max(race::settings(call)["daily_tickets"].toInt() - racesToday(call).toInt(), 0);
}

int scaleOf(Document& next) {
  return next["doubled"].toBool() ? doubled : 1;
}

bool hasBets(Document& next) {
  auto& horses = next["horses"].list();
  return std::any_of(horses.begin(), horses.end(),
                     [](Document& horse) { return horse["investment"].toInt64() > 0; });
}

Document* horseOf(Document& next, const Json& skin) {
  for (Document& horse : next["horses"].list()) {
    if (horse["idx"].toInt() == skin.toDouble()) return &horse;
  }
  return nullptr;
}

// The skins that the game proposes, as far as they exist and differ; then the first ones of the table.
std::vector<int> ridersFor(Call& call) {
  std::vector<int> riders;
  const auto invite = [&](int skin) {
    const bool isNew = std::find(riders.begin(), riders.end(), skin) == riders.end();
    if (riders.size() < raceCourse::lanes && isNew && call.tables.row(E_TABLE::SKIN_LIST, skin))
      riders.push_back(skin);
  };
  for (const Json skin : call.fields["_costume_list"]) invite(skin.toInt());
  for (const Json row : call.tables.rows(E_TABLE::SKIN_LIST)) invite(row["idx"].toInt());
  return riders;
}

// One row of each kind, in the order of the table.
std::vector<int> drawStats(Call& call) {
  std::map<std::string, std::vector<int>> rowsOfKind;
  for (const Json row : call.tables.rows(E_TABLE::EVENT_RACE_STAT))
    rowsOfKind[row["type_name"].toText()].push_back(row["idx"].toInt());
  std::vector<int> stats;
  for (const auto& [kind, rows] : rowsOfKind) stats.push_back(call.dice.oneOf(rows));
  std::sort(stats.begin(), stats.end());
  return stats;
}

void deal(Call& call, Document& next) {
  next.clear();
  for (const int skin : ridersFor(call))
    next["horses"].push(JsonText::object({{"idx", skin}, {"state", drawStats(call)}, {"investment", 0}}));
}

Answer info(Call& call) {
  const race::Season season = race::season(call);
  if (!season) return Answer::refusal(closed);
  Document& next = recordOf(call, season)["next"];
  if (next["horses"].list().empty()) deal(call, next);
  Wallet& wallet = call.wallet();
  if (season.isOver) {
    race::payRankReward(call, season);
  } else if (wallet.balance(coin) == 0 && !hasBets(next)) {
    // Not paid as a reward: the game takes any reward here for that of the season.
    wallet.setBalance(coin, race::settings(call)["new_stake"].toInt());
  }
  return wallet.reply({{"_result", done},
                       {"_is_ads", next["uncovered"].toBool()},
                       {"_scale", scaleOf(next)},
                       {"_event_coin", wallet.balance(coin)},
                       {"_event_ticket", season.isOver ? 0 : ticketsLeft(call)},
                       {"_player_list", next["horses"].json()}});
}

Answer watchVideo(Call& call) {
  Document* next = openRace(call);
  if (!next) return Answer::refusal(closed);
  const auto type = static_cast<E_RACE_ADS>(call.fields["_type"].toInt());
  if (type != E_RACE_ADS::HIDDEN_STATS && type != E_RACE_ADS::DOUBLE_REWARD) return Answer::refusal(refused);
  (*next)[type == E_RACE_ADS::HIDDEN_STATS ? "uncovered" : "doubled"] = true;
  return JsonText::object(
      {{"_result", done}, {"_is_ads", (*next)["uncovered"].toBool()}, {"_scale", scaleOf(*next)}});
}

Answer bet(Call& call) {
  Document* next = openRace(call);
  if (!next) return Answer::refusal(closed);
  Document* horse = horseOf(*next, call.fields["_idx"]);
  const double wish = call.fields["_count"].toDouble();
  if (!horse || wish < 1 || wish > race::mostCoins) return Answer::refusal(refused);
  const auto count = static_cast<int64_t>(wish);
  if (!call.wallet().charge(coin, count)) return Answer::refusal(refused);
  (*horse)["investment"] += count;
  return JsonText::object({{"_result", done},
                           {"_event_coin", call.wallet().balance(coin)},
                           {"_player_list", (*next)["horses"].json()}});
}

// The bet on the horse of each rank; empty unless every horse has a rank of its own.
std::map<int, int64_t> betsByRank(Call& call, Document& next) {
  const auto count = next["horses"].list().size();
  std::map<int, int64_t> bets;
  std::set<Document*> placed;
  for (const Json placing : call.fields["_rank_list"]) {
    Document* horse = horseOf(next, placing["idx"]);
    const int rank = placing["rank"].toInt();
    if (!horse || !placed.insert(horse).second || rank < 1 || rank > static_cast<int>(count)) return {};
    bets[rank] = (*horse)["investment"].toInt64();
  }
  if (bets.size() != count) bets.clear();
  return bets;
}

// Gives the coins among it, which count for the ranking.
int64_t payBets(Call& call, std::map<int, int64_t> bets, int scale) {
  const Json settings = race::settings(call);
  Wallet& wallet = call.wallet();
  int64_t coinsWon = 0;
  for (const Json rule : settings["game_reward"]) {
    const int rank = rule["rank"].toInt(), item = rule["reward"]["idx"].toInt();
    const int64_t won = std::llround(bets[rank] * rule["reward"]["mag"].toDouble() * (rank == 1 ? scale : 1));
    if (won > 0) wallet.pay(item, won);
    if (item == static_cast<int>(coin)) coinsWon += won;
  }
  wallet.setBalance(coin, std::min(wallet.balance(coin), race::mostCoins));
  return coinsWon;
}

Answer runRace(Call& call) {
  Document* next = openRace(call);
  if (!next) return Answer::refusal(closed);
  const std::map<int, int64_t> bets = betsByRank(call, *next);
  if (bets.empty() || !hasBets(*next) || ticketsLeft(call) < 1) return Answer::refusal(refused);
  racesToday(call) += 1;
  Document& score = call.document("race")["score"];
  score += payBets(call, bets, scaleOf(*next));
  rankings::post(call, rankings::Board::EVENT_RACE, call.player, score.toInt64());
  deal(call, *next);
  return call.wallet().reply({{"_result", done}, {"_event_ticket", ticketsLeft(call)}});
}

const Paths paths = {{"POST /event/race/info", info},
                     {"POST /event/race/update/ads", watchVideo},
                     {"POST /event/race/update/investment", bet},
                     {"POST /event/race/reward", runRace}};

}  // namespace
