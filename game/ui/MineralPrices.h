#pragma once

#include <functional>

#include "game/player/Kinds.h"

class Node;

namespace ui {

// A box with a cell for each mineral, tagged with its number: how many the player has, and how many he needs.
// It is anchored at its middle.
Node* mineralPrices(const std::function<int(E_MINERAL)>& needed);

}  // namespace ui
