#pragma once

#include <functional>

#include "game/player/Kinds.h"

class Node;

// What a press on a product's card does in every shop: it fetches a daily reward that waits, or else asks
// and grants the product. `taken` is called once the player has it, if the screen is still open.
void sellProduct(Node* screen, int idx, const std::function<void()>& taken);

// Offers the pack of a mineral, which each screen that asks for minerals does.
void sellMinerals(Node* screen, E_MINERAL mineral, const std::function<void()>& taken);
