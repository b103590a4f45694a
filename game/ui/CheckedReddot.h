#pragma once

#include <functional>

#include "engine/base/Geometry.h"

class Node;
class UIReddot;

// Marks a button with a red dot for as long as a condition holds. It is checked now and again.
UIReddot* addCheckedReddot(Node* button, Vec2 position, Vec2 anchor, float secondsBetween,
                           std::function<bool()> isNeeded);
