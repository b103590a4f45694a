#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

#include "game/core/JsonText.h"
#include "game/raid/RaidResults.h"

class Call;
class Document;

// What the raid's files share, and what other features need of it. A request of a season looks like this:
//
//   if (!raid::isOfSeason(call)) return Answer::refusal(raid::closed);
//   …
//   return raid::reply(call, {{"_quest_list", raid::missionList(call)}});
namespace raid {

// A season lasts a week of the calendar, and the next begins at once. The server's first is season 1.
struct Season {
  int number;
  int64_t start, end;
};
// The one that runs now. Asking ends the one before, if its time is over.
Season season(Call& call);
// Whether the request's "_season" is that one.
bool isOfSeason(Call& call);

// The tier in this season of somebody who is among so many percent of the best; tier 1 is the best.
int tierOf(Call& call, int percentage);

// A row of the raid's settings; 0 when it is missing.
int setting(Call& call, const std::string& key);

// What the player has done in this season:
//   "exp", "level" (see levelOf), "points" to spend, "stats" with the level under each stat's number,
//   "ticket", "missions" with true under each number that was paid, and under "counts" each Deed.
Document& stateOf(Call& call);
int levelOf(Call& call);
// Points to spend in this season, which also count for ever.
void grantAbilityPoints(Call& call, int points);
int64_t abilityPointsEver(Call& call);
// The dragon balls that he has taken for videos today.
int dragonBallVideos(Call& call);

// What is counted in a season; a mission's "type" is one of these.
enum Deed { attacks = 1, damage, criticals, doubles, dragons, bestHit, daysAttacked, extraAttacks, level };
int64_t countOf(Call& call, int deed);

// "_quest_list" and "_ability_list".
JsonText missionList(Call& call);
JsonText abilityList(Call& call);
// A success with these members, "_reward" and "_items"; the dragon balls are always among the latter.
JsonText reply(Call& call, std::initializer_list<JsonText::Member> members = {});

}  // namespace raid
