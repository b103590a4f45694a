#pragma once

// A value of its own everywhere in the player's state. Only what has no saver of its own is saved already.
void fillState();
// What the game saves in the course of play, all at once.
void saveEverything();
