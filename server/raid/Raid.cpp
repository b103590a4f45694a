// The player's state in the raid, and the reply that tells the game all of it.

#include "server/raid/Raid.h"

#include "server/base/Call.h"
#include "server/raid/RaidState.h"
#include "server/spirits/Spirits.h"

int raid::setting(Call& call, const std::string& key) {
  return call.tables.setting(E_TABLE::NEW_RAID_SETTING, key);
}

Document& raid::stateOf(Call& call) {
  // Asking for the season comes before touching the player's document, because it may close a
  // season whose time is over. close still needs the old "season" entry then, for the unpaid honor
  // and the levels that weren't raised.
  const int number = season(call).number;
  return call.document("raid")["season"].keptFor("number", number);
}

Document& raid::todayOf(Call& call) {
  Document& today = call.document("raid")["today"].keptFor("day", call.today().day());
  // The day's attacks are granted at the first look of the day; attack counts them down and
  // buyAttack adds to them. The test has to tell a missing count from a count of 0, or a player
  // who has used up his attacks would get them again.
  if (!today["attacks"]) today["attacks"] = setting(call, "attack_count");
  return today;
}

int raid::levelOf(Call& call) {
  // Somebody without a stored level is at level 1. levelsToRaise starts from the same default, and
  // the two must agree.
  return stateOf(call)["level"].toInt(1);
}

// raiseStat spends from the first count, which goes with the season. The second lies outside
// "season" and is never spent, since blowOfPlayer turns it into a lasting bonus.
void raid::grantAbilityPoints(Call& call, int points) {
  stateOf(call)["points"] += points;
  call.document("raid")["points_ever"] += points;
}

int64_t raid::abilityPointsEver(Call& call) {
  return call.document("raid")["points_ever"].toInt64();
}

int raid::dragonBallVideos(Call& call) {
  return todayOf(call)["ball_videos"].toInt();
}

int64_t raid::countOf(Call& call, int deed) {
  // The level isn't kept under "counts" with the other deeds, so a mission of that type has to
  // read it from levelOf.
  return deed == level ? levelOf(call) : stateOf(call)["counts"][deed].toInt64();
}

JsonText raid::missionList(Call& call) {
  JsonText list = JsonText::list();
  for (const Json row : call.tables.rows(E_TABLE::NEW_RAID_QUEST)) {
    const int idx = row["idx"].toInt(), deed = row["type"].toInt();
    // "is_complete" means that the reward was paid. A mission that is done but not yet claimed
    // shows a count at or above "task_count" and still false here.
    list.add(JsonText::object({{"id", idx},
                               {"task_type", deed},
                               {"task_count", row["value"].toInt64()},
                               {"cureent_task_count", countOf(call, deed)},
                               {"is_complete", stateOf(call)["missions"][idx].toBool()}}));
  }
  return list;
}

JsonText raid::abilityList(Call& call) {
  JsonText list = JsonText::list();
  for (const Json row : call.tables.rows(E_TABLE::NEW_RAID_STAT)) {
    const int idx = row["idx"].toInt();
    list.add(JsonText::object({{"idx", idx}, {"level", stateOf(call)["stats"][idx].toInt()}}));
  }
  return list;
}

// The members are worked out by the caller before this runs, so whatever they show must have been
// paid or counted by then.
JsonText raid::reply(Call& call, std::initializer_list<JsonText::Member> members) {
  call.wallet().report(E_ITEMS::DRAGON_BALL);
  return call.wallet().reply(members).add("_result", static_cast<int>(success));
}

namespace {

// Unlike the requests that change something, this one doesn't compare season numbers: a game that
// still holds an old number learns the new one here.
Answer info(Call& call) {
  // This must come before payRankRewards, which doesn't ask for the season itself: closing the old
  // season is what puts the ranks in the player's document.
  const raid::Season season = raid::season(call);
  // The samples catch up first, so that "_total_point" includes their share of the gauge.
  raid::letSamplesAttack(call, season, call.now);
  // Paid before the reply is built, so that the balance of dragon balls below already includes the
  // rewards.
  raid::payRankRewards(call);
  Document& state = raid::stateOf(call);
  Document& today = raid::todayOf(call);
  JsonText reply = raid::reply(call, {{"_season", season.number},
                                      {"_end_season_time", season.end},
                                      {"_break_time", 0},
                                      {"_is_ticket", state["ticket"].toBool()},
                                      {"_total_damage", raid::countOf(call, raid::damage)},
                                      {"_total_point", raid::gaugePoints(call)},
                                      {"_count", today["attacks"].toInt()},
                                      {"_ads_count", today["videos"].toInt()},
                                      {"_buy_count", today["bought"].toInt()},
                                      {"_next_attack_time", call.today().nextDay()},
                                      {"_level", raid::levelOf(call)},
                                      {"_exp", state["exp"].toInt()},
                                      {"_ability_point", state["points"].toInt()},
                                      {"_total_ability_count", raid::abilityPointsEver(call)},
                                      {"_ability_list", raid::abilityList(call)},
                                      {"_quest_list", raid::missionList(call)},
                                      {"_dragon_ball", call.wallet().balance(E_ITEMS::DRAGON_BALL)},
                                      {"_dragon_ball_ads_count", raid::dragonBallVideos(call)}});
  return spirits::addSummonMembers(call, reply);
}

const Paths paths = {{"GET /new/raid/info/%d", info}};

}  // namespace
