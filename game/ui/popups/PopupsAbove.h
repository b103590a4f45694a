#pragma once

class Node;

// Brings an open popup to the front: closes those that lie over it.
void hidePopupsAbove(const Node& popup);
