#pragma once

#include <functional>

#include "engine/base/Geometry.h"

class Node;

// How the player chooses a number.

// One more or one less, and from either end round to the other. With an empty range it is the highest.
int stepRound(int count, bool isUp, int lowest, int highest);

// Puts the buttons "DOWN" and "UP" that far to the left and right of a place, and gives their menu.
Node* addArrows(Node* parent, Vec2 place, float distance, const std::function<void(bool isUp)>& step);
