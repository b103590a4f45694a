#pragma once

#include <functional>
#include <string>

#include "engine/widgets/MenuItem.h"

class InfoItems;

// The parts of a row that trades one item for another, from left to right.
namespace tradeRow {

inline constexpr const char* picture = "Assets/ui/prison/beelzebub/box_beelzebub_list1.png";

// Only the box with the picture of what is paid.
void addCostBox(Node* row, const std::string& icon);
// That box, the count, and an arrow that points to the gain.
void addCost(Node* row, const std::string& icon, long long count);
// Two buttons around the count, for more trades at once or fewer.
void addArrows(Node* row, const std::function<void(bool isUp)>& step);
// A press on its box names the item.
void addGain(Node* row, const InfoItems* item, const std::string& amount);
// A grey one takes no press.
Node* addButton(Node* row, const char* name, bool isBright, MenuItem::Callback callback);

}  // namespace tradeRow
