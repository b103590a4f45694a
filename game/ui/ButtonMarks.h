#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"

class CText;
class Node;
class UIReddot;

// The dot's anchor stands at that place of the button: {0, button->height()} and {0, 1} put it into the top
// left corner.
UIReddot* addReddot(Node* button, Vec2 position, Vec2 anchor, bool isVisible);
// Shows for as long as a condition holds, which is checked now and again.
UIReddot* addCheckedReddot(Node* button, Vec2 position, Vec2 anchor, float secondsBetween,
                           std::function<bool()> isNeeded);
// Says that an event runs there. It hangs inside the button's upper edge, where a lock covers it.
void addEventMark(Node* button);

// The name of an icon on the main stage, over its lower edge; it may stand out at both sides.
CText* addIconName(Node* button, const std::string& name, float roomBeside);
// Lets an icon that leads to an offer flash again and again.
void addGlint(Node* button);
// Lets the mark on a reward that waits fade out and in again for ever, so many seconds each way.
Node* pulse(Node* mark, float seconds);

// The picture of a button that switches something on and off.
const char* checkMark(bool isOn);
