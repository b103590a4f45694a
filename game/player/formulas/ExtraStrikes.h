#pragma once

#include "game/player/E_PLACE.h"

// The strikes that come on top of an attack, for the fight itself and for the damage that the stats show.

// The damage of the hero's shadow, in percent of the hero's; 0 without its relic.
double shadowPercent(E_PLACE place);
// How many pecks the second strike of an evolved chick is worth, before its equipment; a whole number.
double chickStrikeFactor(E_PLACE place);
// What the adventure relics make of that strike, in percent.
double chickStrikePercent();
