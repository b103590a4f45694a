#pragma once

#include <string>

#include "engine/base/Geometry.h"

class CText;
class Node;
class Sprite;

// What the screens of the hall share.
namespace hallLooks {

// An empty area in the middle of its parent's width, with its upper edge at that height.
Node* addArea(Node* parent, Size size, float top);
// Text that begins at the left edge of its box.
CText* addLine(Node* parent, const std::string& text, float size, Size box, Vec2 leftMiddle);
// Pixel art that plays the pictures 1 to `count` of a path for ever.
Sprite* animated(const std::string& pictures, int count, float scale);

// Whose guild it is, and its level.
Node* namePlate(Size size, float textSize);
// How much of its level the guild has done: 45, and "450/1000".
int experiencePercent();
std::string experienceText();
// A gauge that is filled to that many percent, and no further than its end.
Sprite* gauge(const std::string& background, const std::string& fill, double percent);

}  // namespace hallLooks
