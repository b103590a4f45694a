#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Node.h"

// What a person makes out on the screen.
namespace eyes {

std::string classOf(const Node* node);
// Whether it keeps the player from what lies below: a popup, a spinner or the screen lock.
bool isCover(const Node* node);
// The topmost of these, or else the scene's own screen.
const Node* topScreen();
// What a finger would press now, on that screen.
std::vector<const Node*> buttonsWithinReach();

// What the labels on a node and below it say.
std::vector<std::string> textsOn(const Node* node);
// Whether one of them says exactly this. False without a node.
bool says(const Node* node, const std::string& text);
// Whether the goal calls the row by its name.
bool speaksOf(const std::string& goal, const Node* row);
// 0 when the text doesn't have the word.
int numberAfter(const std::string& word, const std::string& text);

Node* findBelow(const Node* parent, const std::string& name);
// The shown and enabled buttons of menus whose names begin so.
std::vector<Node*> buttonsBelow(const Node* parent, const std::string& beginning);
Vec2 middleOf(const Node* node);

// The list that scrolls the node, and the first one that is shown on a screen; null when there is none.
const Node* listAround(const Node* node);
const Node* listOn(const Node* screen);
// How far a row lies below the middle of its list.
float depthOf(const Node* row);
bool isInView(const Node* row);

}  // namespace eyes
