#pragma once

#include "game/missions/E_SHORTCUTS.h"

// How the "Go" button of a mission or an achievement takes the player to where its goal is worked on.
namespace shortcuts {

// Closes all windows and leads to the target, from the devil domain too. A list shows the row of that number:
// a quest, an artifact or a pet. One who may not go there yet is told why, over the windows as they are.
void goTo(E_SHORTCUTS target, int row = 0);

}  // namespace shortcuts
