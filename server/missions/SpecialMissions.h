#pragma once

#include <string>

class Call;

namespace specialMissions {

// Sends the rewards of the steps in the game's list that this server hasn't paid: the player has done them as
// a guest in another game.
void sendUnpaid(Call& call, const std::string& done);

}  // namespace specialMissions
