#pragma once

#include <cstdint>

#include "server/adventure/Guild.h"

class Json;
class JsonText;

// What the guild's own files share.
namespace guild {

// The screens have a text for `notNow` alone.
constexpr int success = 1, unknown = 2, notNow = 4;

// All that begins anew at midnight: the stages that were "explored", the friends that were "borrowed", and
// the daily "missions". A player's first look at it in a day fills up his tickets.
Document& today(Call& call);
void gainExperience(Call& call, int64_t experience);

// Adds the runs, the friends and the guild's figures to a reply (GuildRuns.cpp).
JsonText describe(Call& call, JsonText reply);

// The level of a friend's guild, and the row of what his party brings along at it.
int levelOfFriend(Call& call, int helper);
Json bonusOfFriend(Call& call, int helper);

// Pay for a run on the stage of a map row (GuildPay.cpp).
void payParty(Call& call, const Json& stage, int party);
void payFriendsParty(Call& call, const Json& stage, int helper);

}  // namespace guild
