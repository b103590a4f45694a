#pragma once

class InfoBadge;
class Node;
class Sprite;

// How badges look on every screen.
namespace badgeLooks {

// A plain medal stands in for a picture that is missing.
Sprite* icon(const InfoBadge& badge);
// One of the five places for a worn badge; null shows the plus of an empty one.
Node* slot(const InfoBadge* badge);
// A bonus in whole percent, rounded down.
int percentOf(float fraction);

}  // namespace badgeLooks
