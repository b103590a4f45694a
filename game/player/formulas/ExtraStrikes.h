#pragma once

#include "game/player/E_PLACE.h"

// The strikes that come on top of an attack, for the fight itself and for the screens that tell of them.

// The damage of the hero's shadow, in percent of the hero's; 0 without its relic.
double shadowPercent(E_PLACE place);
// How many pecks the second strike of an evolved chick is worth; a whole number.
double chickStrikeFactor(E_PLACE place);
// What the adventure relics make of that strike, in percent.
double chickStrikePercent();

// The dragon's fire takes a share between these two, in percent of the monster's hit points.
struct DragonFire {
  double least = 0;
  double most = 0;
};
// Before he has joined, that of his first level.
DragonFire dragonFire(E_PLACE place);
