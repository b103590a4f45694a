#pragma once

#include <string>

#include "game/player/Kinds.h"

// What the player calls the costumes of a part, such as "Hats"; "" for an unknown part.
std::string partName(E_COSTUME part);
