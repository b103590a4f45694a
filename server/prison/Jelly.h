#pragma once

class Call;

// The gummy, who helps the jelly. The guild and the ship's cat give him away; replies name him as "_gummie".
namespace jelly {

// Both are about the player who asks.
bool hasGummy(Call& call);
void giveGummy(Call& call);

}  // namespace jelly
