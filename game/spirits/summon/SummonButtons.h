#pragma once

#include <functional>

#include "game/spirits/SpiritViews.h"

// Summoning for tickets or dragon balls, which the tab and the popup of its results both offer. A count is 1,
// 11 or 33.
namespace summoning {

// The dragon balls that its button names.
int shownPrice(int count);
// It shows the tickets for that count when the player has any, and else the price.
spiritViews::Button* button(int count, Size size, std::function<void()> press);
// When the player can't pay, he is told where to get more, with that way to the shop.
bool checkFunds(int count, std::function<void()> toShop);

}  // namespace summoning
