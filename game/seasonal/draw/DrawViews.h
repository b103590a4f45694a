#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"

class InfoItems;
class Node;
class TableView;
class TableViewCell;

// What the screens of the limited draw have in common.
namespace drawViews {

inline constexpr Size frameSize{732, 1284};
inline constexpr float areaWidth = 712;
inline constexpr Size rowSize{640, 242};
inline constexpr const char* coinIcon = "Assets/ui/event/icon_token.png";

// The card of a prize, with a line under its name. Without an item it is empty.
Node* card(const InfoItems* item, const std::string& footnote, bool isBest = false);
// How many rows that many cards take.
int rowsFor(size_t cards);
// A row of a grid of `cards` cards, which `cardAt` makes.
TableViewCell* row(TableView* grid, int row, size_t cards, const std::function<Node*(size_t index)>& cardAt);

// Adds the buttons "DRAW_1" and "DRAW_10" side by side. They keep showing the player's coins.
void addDrawButtons(Node* parent, Vec2 middle, const std::function<void(int count)>& draw);

}  // namespace drawViews
