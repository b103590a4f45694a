#pragma once

#include <vector>

class Call;

// Who is whose friend. People.h tells the rest about each.
namespace friends {

// The friends of a real player, samples too, the oldest friendship first.
std::vector<int> of(Call& call, int player);
// Whether the other one is a friend of that real player.
bool are(Call& call, int player, int other);

}  // namespace friends
