#pragma once

#include "game/core/JsonText.h"

class Call;

// What other features need of the weapon spirits. To grant one, pay it like any item: E_ITEMS::WEAPON_SPIRIT
// with the spirit's number as its type parameter. The game learns of it with the spirits' next reply.
namespace spirits {

// Adds what the summon tab shows to an information reply: "_mileage", "_mileage_reward", "_draw_ticket_1",
// "_draw_ticket_11", "_spirit_draw_ads_count" and "_spirit_draw_ads_cooltime".
JsonText& addSummonMembers(Call& call, JsonText& reply);

// Adds "_weapon_spirit_info" to the profile of a player or a sample who wears a spirit.
void addWornSpirit(Call& call, int player, JsonText& profile);

}  // namespace spirits
