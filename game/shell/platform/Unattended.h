#pragma once

// What a run without a screen does in the player's place, so that it gets to the fight.
namespace unattended {

// Presses the button that leads on from the topmost story, agreement, offline reward or notice.
void pressOn();
// Whether the hero has wounded a monster that still stands, and nothing covers the two.
bool showsFight();

}  // namespace unattended
