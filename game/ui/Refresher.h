#pragma once

#include <functional>

class Node;

// Keeps a node's looks up to date: calls the function at once, and again every few seconds while the node is
// on screen. A node has one refresher: a new one replaces it.
void addRefresher(Node* node, float secondsBetween, std::function<void()> refresh);
