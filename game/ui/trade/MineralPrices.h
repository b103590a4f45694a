#pragma once

#include <functional>

#include "game/player/Kinds.h"

class Node;

namespace ui {

// A box with a cell for each mineral: how many the player has, and how many he needs. A press on a cell names
// its mineral. The box is anchored at its middle.
Node* mineralPrices(const std::function<int(E_MINERAL)>& needed,
                    const std::function<void(E_MINERAL)>& onClickMine);

// The sign on a mineral that says that a press gets more of it.
Node* moreMinerals();

}  // namespace ui
