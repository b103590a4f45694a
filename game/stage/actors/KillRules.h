#pragma once

#include <string>

#include "game/player/E_PLACE.h"

// How strong the monsters of the normal world are and what they pay. The fight on the stage and the
// calculations of time away both go by these rules; nothing here touches a node.
namespace kill_rules {

inline constexpr int monstersPerFloor = 5;

// The last monster of a floor is stronger than the others, most of all on every tenth and hundredth floor.
enum class Rank { ordinary, floorEnd, tenthFloor, boss };

// The count is the monster's number on its floor, from 1.
Rank rankOf(int floor, int count);
// The hit points of a floor's ordinary monsters, raised to those of the rank.
std::string hitPointsOf(Rank rank, std::string ordinary);

// The whole percent of its hit points that a monster keeps in sight of the handsome pet; 100 without him.
int percentLeftByHandsome(E_PLACE place);

// What a kill pays besides its gold.
struct Bonus {
  int keys = 0;
  int gems = 0;
};
// What a monster of a rank brings, with the player's costumes. It reads remote values, so a job asks before
// it starts.
Bonus bonusOf(Rank rank);
// The points for clearing a thousandth floor.
int pointsOfThousandthFloor();

// Each cleared floor may leave the soul of some monster. Gives it to the player and says whether it did.
bool rollMonsterSoul(bool save);

}  // namespace kill_rules
