#pragma once

#include <functional>

#include "engine/base/Geometry.h"

class InfoAdventureCore;
class Node;
namespace TovNode {
class TovMenuItemSprite;
}

// What the workshop and the popup of its results share.
namespace crafting {

// Three buttons below a place, for 1, 10 and as many relics as the cores pay for. Gives the one for 10.
TovNode::TovMenuItemSprite* addButtons(Node* parent, Vec2 top, float step, const InfoAdventureCore& core,
                                       const std::function<void(int amount)>& craft);
inline constexpr int tenfold = 10;

// False also without a price.
bool canPay(const InfoAdventureCore& core, int amount);
// Says that there are too few, where more are found, and offers the way to the shop.
void showShortage(const InfoAdventureCore& core, std::function<void()> toShop);
// Tells the views after a craft. In the tutorial the guild hears nothing, since it would go on with it.
void announce();

}  // namespace crafting
