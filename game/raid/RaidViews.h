#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/base/Vector.h"

class InfoItems;
class Node;

// What several screens of the raid show alike.
namespace raid {

// The tint of what is taken or sold out.
inline constexpr Rgb spent{90, 90, 90};

// Small boxes of items side by side, anchored at their middle; too many shrink to the width. Those that were
// taken are dark, with their counts struck through.
Node* rewardRow(const Vector<InfoItems*>& items, float maxWidth, bool isTaken = false);
// A bar of two pictures, anchored at the middle of its left edge, with a text on it.
Node* gauge(const std::string& background, const std::string& filling, float percent,
            const std::string& text);

}  // namespace raid
