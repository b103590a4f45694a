#pragma once

// Tells what the player hasn't seen yet on arriving at a floor of the normal world: one story of the climb,
// the latest first, and one of the quests.
void showStoriesOfFloor(int floor);
