#pragma once

#include "game/missions/E_SHORTCUTS.h"

// How the "Go" button of a mission or an achievement takes the player to where its goal is worked on.
namespace shortcuts {

// Opens the target, or says why it is closed. Tabs and buttons of the main stage are reached only while that
// runs. The devil domain is entered without a look at the player's floor.
void goTo(E_SHORTCUTS target);

// Whether a list stays open under the target: the player is turned away for want of a login or from the raid,
// or the whole scene is about to be replaced.
bool keepsListOpen(E_SHORTCUTS target);

}  // namespace shortcuts
