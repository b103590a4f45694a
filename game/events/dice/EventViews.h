#pragma once

#include <functional>
#include <string>

class InfoItems;
class Node;

// What several screens of the board game and of the fishing show.
namespace eventViews {

inline constexpr float titleSize = 28;

// The light behind a prize, anchored at its middle.
Node* glow();
// An item's picture, enlarged, before that light.
Node* prize(const InfoItems* item);
// The item's name, and its count on a second line.
std::string nameAndCount(const InfoItems& item, const std::string& countKey);
// The button at the lower edge of a popup that shows a result.
void addConfirmButton(Node* frame, const std::string& text, std::function<void()> press);
// A plate that says how long the event still runs, or that it is over.
Node* timePlate(int event);

}  // namespace eventViews
