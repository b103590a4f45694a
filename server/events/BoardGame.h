#pragma once

class Call;

// What other features add to the board game event.
namespace boardGame {

// The player has attacked the raid's dragon. While the event runs, his wallet is paid points for the dice and
// the event's quests count the attack; at other times nothing happens.
void noteRaidAttack(Call& call);

}  // namespace boardGame
