/*
 * Records how far the player has come in each kind of goal, and pays for single goals and for
 * whole lists. Counts are kept by kind and come from the device through report or from the server
 * through reach; claims are kept by list and goal. A goal that is reached still has to be claimed,
 * and finish looks at the claims, not at the counts.
 */
#include "server/missions/PrisonAchievements.h"

#include "game/missions/achievements/PrisonAchievements.h"
#include "server/base/Call.h"

// Each goal pays once, and so does finishing all goals of a list.
namespace {

constexpr int paid = 1, unknownGoal = 2, notReached = 3, claimedBefore = 4;

// Goals of the same kind share one count, also across lists, so a single report can bring several
// of them to their targets.
Document& countOf(Call& call, int kind) {
  return call.document("prison_achievements")["counts"][kind];
}

// Keyed by list and then by goal, so the same idx in two lists is claimed separately.
Document& claimOf(Call& call, const Json& goal) {
  return call.document("prison_achievements")["claimed"][goal["type"].toInt()][goal["idx"].toInt()];
}

Document& finishOf(Call& call, int type) {
  return call.document("prison_achievements")["finished"][type];
}

std::vector<Json> goalsOf(Call& call, int type) {
  std::vector<Json> goals;
  for (const Json row : call.tables.rows(E_TABLE::ACHIEVEMENTS)) {
    if (row["type"].toInt() == type) goals.push_back(row);
  }
  return goals;
}

// Adds the goals of a list to a reply.
JsonText describe(Call& call, int type, JsonText reply) {
  JsonText list = JsonText::list();
  for (const Json& goal : goalsOf(call, type)) {
    const int target = goal["count"].toInt();
    // The count shown stops at the target: 12 of 10 reads as 10 of 10, while the stored count
    // stays 12 for goals that ask for more.
    list.add(JsonText::object({{"idx", goal["idx"].toInt()},
                               {"count", std::min(countOf(call, goal["kind"].toInt()).toInt(), target)},
                               {"max_count", target},
                               {"is_complete", claimOf(call, goal).toBool()}}));
  }
  return reply.add("_type", type).add("_achievements_list", list);
}

Answer info(Call& call) {
  const int type = call.number(1);
  return describe(call, type, JsonText::object({{"_is_finish", finishOf(call, type).toBool()}}));
}

// The device sends all that the player owns, at each visit.
Answer report(Call& call) {
  const int kind = call.fields["_kind"].toInt();
  // These two kinds are not accepted from the device; their counts can only come through reach,
  // called by the server itself.
  if (kind == prisonAchievement::RUNS || kind == prisonAchievement::MOST_KILLS)
    return Answer::refusal(unknownGoal);
  prisonAchievement::reach(call, kind, call.fields["_count"].toInt());
  return JsonText::object({{"_result", 1}});
}

Answer claim(Call& call) {
  const int type = call.fields["_type"].toInt();
  // Refusals carry the list too, so the game gets the current counts and claims along with the
  // reason.
  const auto refuse = [&](int result) {
    return Answer::refusalWith(describe(call, type, JsonText::object({{"_result", result}})));
  };
  for (const Json& goal : goalsOf(call, type)) {
    if (goal["idx"].toInt() != call.fields["_idx"].toInt()) continue;
    if (countOf(call, goal["kind"].toInt()).toInt() < goal["count"].toInt()) return refuse(notReached);
    if (claimOf(call, goal)) return refuse(claimedBefore);
    claimOf(call, goal) = true;
    call.wallet().pay({goal["reward_type"].toInt(), goal["reward_type_params"].toInt()},
                      goal["reward_count"].toInt64());
    return describe(call, type, call.wallet().reply({{"_result", paid}}));
  }
  return refuse(unknownGoal);
}

Answer finish(Call& call) {
  const int type = call.fields["_type"].toInt();
  const std::vector<Json> goals = goalsOf(call, type);
  // Without this a type that has no goals would pass the loop below and earn the skin.
  if (goals.empty()) return Answer::refusal(unknownGoal);
  for (const Json& goal : goals) {
    if (!claimOf(call, goal)) return Answer::refusal(notReached);
  }
  if (finishOf(call, type)) return Answer::refusal(claimedBefore);
  finishOf(call, type) = true;
  // Sets the balance to 1 instead of adding, so a player who holds the skin already doesn't get a
  // second one.
  call.wallet().setBalance({E_ITEMS::PREMIUM_SKIN, prisonAchievement::skin}, 1);
  return JsonText::object({{"_result", paid}, {"_type", type}});
}

const Paths paths = {{"GET /achievements/info/list/%d/%d", info},
                     {"POST /achievements/UpdateAchievementsCount", report},
                     {"POST /v1/achievements/CompleteAchievements", claim},
                     {"POST /achievements/FinishAchievements", finish}};

}  // namespace

void prisonAchievement::reach(Call& call, int kind, int count) {
  // Repeated or lower counts change nothing, so a report may be sent again without harm: 7 after 9
  // leaves 9.
  if (count > countOf(call, kind).toInt()) countOf(call, kind) = count;
}
