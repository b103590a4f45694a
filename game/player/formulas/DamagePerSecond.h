#pragma once

#include <string>

#include "game/player/E_PLACE.h"

// What the hero and, in the normal world, his chick do to a monster in a second on average; a big number.
std::string damagePerSecond(E_PLACE place);
