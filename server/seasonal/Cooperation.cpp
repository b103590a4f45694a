#include "server/seasonal/Cooperation.h"

#include <algorithm>

#include "game/core/calendar/TimedEvents.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/missions/MissionBonus.h"
#include "server/social/People.h"

// The cooperative event. What a player does counts for all and on his own ladder. The sample players help
// at an even pace, but the last level of each mission needs a real one too.
namespace {

constexpr int notPossible = 3;

// A sample needs that many days for what a player may do in one.
constexpr int slownessOfSamples = 5;

// The round that runs, or whose rewards can still be claimed.
events::Round roundOf(Call& call) {
  return events::runningOrClosing(call, timedEvent::cooperation, timedEvent::cooperationOver);
}

Document& own(Call& call) {
  return call.document("cooperation").keptFor("round", roundOf(call).firstDay());
}

Document& doneToday(Call& call, int type) {
  return own(call)["today"].keptFor("day", call.today().day())["counts"][type];
}

Document& doneByPlayers(Call& call, int type) {
  return call.shared("cooperation").keptFor("round", roundOf(call).firstDay())["counts"][type];
}

// 0 for a type that is no mission.
int dailyLimit(Call& call, int type) {
  return call.tables.row(E_TABLE::EVENT_CO_MISSION, type, "type")["pnt_limit"].toInt();
}

int64_t doneByAll(Call& call, int type) {
  const events::Round round = roundOf(call);
  const std::vector<int> everybody = people::all(call);
  const int64_t samples = std::count_if(everybody.begin(), everybody.end(), people::isSample);
  const int64_t seconds = std::min(call.now, round.end) - round.start;
  return doneByPlayers(call, type).toInt64() +
         samples * dailyLimit(call, type) * seconds / (slownessOfSamples * Calendar::secondsPerDay);
}

Answer info(Call& call) {
  if (!roundOf(call)) return Answer::refusal(cooperation::isOver);
  cooperation::contribute(call, cooperation::visits);
  JsonText shared = JsonText::list(), claimed = JsonText::list(), today = JsonText::list();
  const auto addClaimed = [&](int type) {
    claimed.add(JsonText::object({{"type", type}, {"level", own(call)["claimed"][type].toInt()}}));
  };
  for (const Json row : call.tables.rows(E_TABLE::EVENT_CO_MISSION)) {
    if (row["level"].toInt() != 1) continue;
    const int type = row["type"].toInt();
    shared.add(JsonText::object({{"type", type}, {"count", doneByAll(call, type)}}));
    today.add(JsonText::object({{"type", type}, {"count", doneToday(call, type).toInt()}}));
    addClaimed(type);
  }
  // Also at level 0, or the game would keep that of the last round.
  addClaimed(cooperation::personalLadder);
  return JsonText::object({{"_result", 1},
                           {"_total_count", own(call)["total"].toInt()},
                           {"_mission_info_list", shared},
                           {"_reward_info_list", claimed},
                           {"_update_count_list", today}});
}

Answer update(Call& call) {
  if (!events::running(call, timedEvent::cooperation)) return Answer::refusal(cooperation::isOver);
  if (call.fields["_type"].toInt() != cooperation::revivals) return Answer::refusal(notPossible);
  cooperation::contribute(call, cooperation::revivals);
  return JsonText::object({{"_result", 1}});
}

// The row of a level that is complete and open to the player; missing for all others.
Json earnedLevel(Call& call, int type, int level) {
  if (type == cooperation::personalLadder) {
    const Json row = call.tables.row(E_TABLE::EVENT_CO_M_PERSON, level, "level");
    return own(call)["total"].toInt() >= row["pnt_cnt"].toInt() ? row : Json();
  }
  const int personalLevel = own(call)["claimed"][cooperation::personalLadder].toInt();
  for (const Json row : call.tables.rows(E_TABLE::EVENT_CO_MISSION)) {
    if (row["type"].toInt() != type || row["level"].toInt() != level) continue;
    if (doneByAll(call, type) >= row["pnt_cnt"].toInt() && personalLevel >= row["req_per_mission"].toInt())
      return row;
  }
  return {};
}

// A skin can be owned only once, so its row names what takes its place in later rounds.
std::string rewardOf(Call& call, const Json& row) {
  const Json item = Json::parse(row["reward"].toText());
  const bool isOwned =
      row["reward_if_owned"] && call.wallet().balance({item["idx"].toInt(), item["type_params"].toInt()}) > 0;
  return row[isOwned ? "reward_if_owned" : "reward"].toText();
}

Answer claim(Call& call) {
  if (!roundOf(call)) return Answer::refusal(cooperation::isOver);
  const int type = call.fields["_type"].toInt(), level = call.fields["_level"].toInt();
  const Json row = earnedLevel(call, type, level);
  Document& claimed = own(call)["claimed"][type];
  if (!row || level != claimed.toInt() + 1) return Answer::refusal(notPossible);
  claimed = level;
  call.wallet().pay(rewardOf(call, row));
  return call.wallet().reply({{"_result", 1}});
}

const MissionBonus bonus(timedEvent::cooperation,
                         [](Call& call) { cooperation::contribute(call, cooperation::dailyMissions); });

const Paths paths = {{"GET /event/cooperative/info/%d", info},
                     {"POST /event/cooperative/update", update},
                     {"POST /event/cooperative/reward", claim}};

}  // namespace

void cooperation::contribute(Call& call, int type, int times) {
  if (!events::running(call, timedEvent::cooperation)) return;
  const int counted = std::min(times, dailyLimit(call, type) - doneToday(call, type).toInt());
  if (counted <= 0) return;
  doneToday(call, type) += counted;
  own(call)["total"] += counted;
  doneByPlayers(call, type) += counted;
}
