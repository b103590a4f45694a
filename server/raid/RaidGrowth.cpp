// The raid's missions, levels and stats.

#include "server/base/Call.h"
#include "server/raid/RaidState.h"

namespace {

// --- Missions -----------------------------------------------------------------------------------

// Pays a mission that is done and not paid yet; twice to the holder of the season's ticket.
bool complete(Call& call, const Json& mission) {
  Document& isPaid = raid::stateOf(call)["missions"][mission["idx"].toInt()];
  // The first test catches an "_index" that no mission has, for which completeOne passes an empty
  // row.
  if (!mission || isPaid || raid::countOf(call, mission["type"].toInt()) < mission["value"].toInt64())
    return false;
  isPaid = true;
  call.wallet().pay(mission["reward"].toText());
  // If the ticket is bought later, grantTicket pays this second reward for the missions already
  // marked. Both rely on the same mark, so with a ticket a mission pays twice in either order.
  if (raid::stateOf(call)["ticket"]) call.wallet().pay(mission["reward"].toText());
  return true;
}

Answer completed(Call& call, bool any) {
  if (!any) return Answer::refusal(raid::notAllowed);
  // Joined after the last payment, because the missions of one request, and the ticket, can pay
  // the same reward more than once.
  call.wallet().joinRewards();
  return raid::reply(call, {{"_quest_list", raid::missionList(call)}});
}

Answer completeOne(Call& call) {
  if (!raid::isOfSeason(call)) return Answer::refusal(raid::closed);
  return completed(call,
                   complete(call, call.tables.row(E_TABLE::NEW_RAID_QUEST, call.fields["_index"].toInt())));
}

Answer completeAll(Call& call) {
  if (!raid::isOfSeason(call)) return Answer::refusal(raid::closed);
  bool any = false;
  // The operator |= calls complete for each mission. A short-circuiting || with the result so far
  // on its left would stop paying after the first success.
  for (const Json mission : call.tables.rows(E_TABLE::NEW_RAID_QUEST)) any |= complete(call, mission);
  return completed(call, any);
}

// --- Levels and stats ---------------------------------------------------------------------------

raid::Result raiseLevel(Call& call) {
  const int next = raid::levelOf(call) + 1;
  // Without a row for the next level, the player is at the top.
  if (!call.tables.row(E_TABLE::NEW_RAID_EXP, next, "lv")) return raid::notAllowed;
  // The experience may cover several levels, but each request raises one.
  if (raid::levelsToRaise(call, raid::stateOf(call)) < 1) return raid::notEnough;
  raid::stateOf(call)["level"] = next;
  // One point for each level. close grants the same for levels left unraised, though only to the
  // points that count for ever.
  raid::grantAbilityPoints(call, 1);
  if (call.fields["_costume"].toInt() == 1)
    call.wallet().pay(E_ITEMS::DRAGON_BALL, raid::setting(call, "costume_level_dragon_balls"));
  return raid::success;
}

raid::Result raiseStat(Call& call, int stat) {
  Document& state = raid::stateOf(call);
  Document& level = state["stats"][stat];
  if (level.toInt() >= call.tables.row(E_TABLE::NEW_RAID_STAT, stat)["max_lv"].toInt())
    return raid::notAllowed;
  // A step costs one point, whatever the stat's level is.
  if (state["points"].toInt() < 1) return raid::notEnough;
  state["points"] += -1;
  level += 1;
  return raid::success;
}

Answer levelUp(Call& call) {
  constexpr int raidLevel = 0;
  if (!raid::isOfSeason(call)) return Answer::refusal(raid::closed);
  const int type = call.fields["_type"].toInt();
  // Type 0 raises the raid level; other values are taken as the number of a stat, as listed in
  // "_ability_list".
  const raid::Result result = type == raidLevel ? raiseLevel(call) : raiseStat(call, type);
  // Both functions make their checks before they spend or pay anything, so a refusal costs the
  // player nothing.
  if (result != raid::success) return Answer::refusal(result);
  Document& state = raid::stateOf(call);
  return raid::reply(call, {{"_level", raid::levelOf(call)},
                            {"_exp", state["exp"].toInt()},
                            {"_ability_point", state["points"].toInt()},
                            {"_total_ability_count", raid::abilityPointsEver(call)},
                            {"_ability_list", raid::abilityList(call)},
                            {"_quest_list", raid::missionList(call)}});
}

const Paths paths = {{"POST /new/raid/CompleteRaidQuest", completeOne},
                     {"POST /new/raid/CompleteAllRaidQuest", completeAll},
                     {"POST /new/raid/UpdateRaidAbility", levelUp}};

}  // namespace

// Takes the state from its caller, because close needs it for other players while the old season
// is still stored; stateOf would ask for the season and begin to close it again.
int raid::levelsToRaise(Call& call, Document& state) {
  const int level = state["level"].toInt(1);
  const int64_t experience = state["exp"].toInt64();
  int levels = 0;
  // "exp_total" is compared with all the experience of the season, which raising a level doesn't
  // use up. At level 3 with 500 experience, rows of 300 for level 4, 450 for level 5 and 700 for
  // level 6 give 2.
  for (const Json row : call.tables.rows(E_TABLE::NEW_RAID_EXP))
    levels += row["lv"].toInt() > level && row["exp_total"].toInt64() <= experience;
  return levels;
}
