#pragma once

#include <functional>
#include <string>

#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"

class Node;

// What the screens of the parties and of the map tell the player, and each other.
namespace guild {

std::string gradeName(int grade);
std::string effectName(E_ADVENTURE_PROPERTY_TYPE type);

// Both stand over the middle of the node.
void showToast(const std::string& text, const Node* over);
void showTutorialFirst(const Node* over);

// Says why something is locked and leads to the furniture that opens it; not before the tutorial is over.
// `onUpgrade` runs after each level-up, while the screen is open.
void offerFurniture(Node* screen, const std::string& reason, int furnitureIdx,
                    std::function<void()> onUpgrade);

// A run has begun, ended or been paid: the guild's views and the balances redraw.
void announceChange();

}  // namespace guild
