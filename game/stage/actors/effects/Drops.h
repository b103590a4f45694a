#pragma once

#include "engine/base/Geometry.h"

class Node;

// What is seen of a kill's reward. Each picture starts at a point of the stage and removes itself.
namespace drops {

// Flies in an arc to the player's gold.
void showCoin(Node& stage, Vec2 from);
// Shows an icon that fades where it lies.
void showIcon(Node& stage, const char* picture, Vec2 place);
// Flies to the middle of the fight and dissolves there.
void showSoul(Node& stage, Vec2 from);

}  // namespace drops
