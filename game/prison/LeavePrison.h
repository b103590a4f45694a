#pragma once

#include <functional>

// While a run is being played, or more are to follow by themselves.
bool isInPrison();

// Asks the player whether he gives up these runs for something that ends the present scene.
void askToLeavePrison(std::function<void()> confirmed);
