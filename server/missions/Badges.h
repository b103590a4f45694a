#pragma once

class Call;
class JsonText;

// How other features hand out badges. The rows of info_badge.json that name a "save_key" need nobody: they
// are awarded once the player's cloud save has reached their "save_value".
namespace badges {

// Adds the badge to the collection of the player who asks, also when he has it already, and lists it in the
// wallet's "_reward". The season says which month, week or raid it was won in.
void award(Call& call, int badge, int season);
// The awards that any player wears, as a list for a reply.
JsonText wornBy(Call& call, int player);

}  // namespace badges
