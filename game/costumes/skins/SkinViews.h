#pragma once

#include <cstddef>

#include "engine/base/Geometry.h"

class Button;
class InfoCostumeSkin;
class Node;
class Sprite;
enum class E_ITEMS;
namespace Model {
class AnotherHero;
}

// What the screens of the premium skins have in common.
namespace skinViews {

// Both lists show their cards in rows of three.
inline constexpr size_t cardsInRow = 3;
inline constexpr float rowHeight = 259;
inline size_t rowsFor(size_t cards) {
  return (cards + cardsInRow - 1) / cardsInRow;
}

// The card of a skin, named "SKIN_" and its number.
Button* card(const InfoCostumeSkin& skin, bool isGrey);
// Adds it to a row whose upper edge has its middle at `rowTop`.
Button* addCard(Node* list, Vec2 rowTop, size_t column, const InfoCostumeSkin& skin, bool isGrey);
// The corner label of an offer, such as "Sale"; its number must not be 0.
Sprite* cornerLabel(int label, float scale);
// Adds a box with the player's balance of an item, by the middle of its left edge.
void addBalance(Node* parent, E_ITEMS item, Vec2 position);
// Adds a hero whose body stands above that point; he is still to be dressed.
Model::AnotherHero* addHero(Node* parent, Vec2 feet, float scale);

}  // namespace skinViews
