#pragma once

class Call;

// The gummy, a friend of the jelly. Other features sell him, and name him as "_gummie" in their replies.
namespace jelly {

// Both are about the player who asks.
bool hasGummy(Call& call);
void giveGummy(Call& call);

}  // namespace jelly
