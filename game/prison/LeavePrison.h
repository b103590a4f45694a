#pragma once

#include <functional>

// While a run is being played, or more are to follow by themselves.
bool isInPrison();

// Takes a step that would end these runs: at once when there are none, else when the player has agreed.
void leavePrisonFor(std::function<void()> step);
