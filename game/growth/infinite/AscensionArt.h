#pragma once

#include <functional>
#include <string>

class CText;
class Node;
class Sprite;

// The pictures by which the player knows all that belongs to the ascension.
namespace infinite {

// The box of an icon.
inline constexpr const char* boxPicture = "Assets/ui_common/box_transcendence1_1.png";

// Rays that turn for ever.
Sprite* rays(float scale);
// The sparkling sign of the ascension.
Sprite* emblem();
// Puts a star into the top left corner of a box, and gives the empty label beside it for the grade.
CText* addGradeStar(Node* box);
// A named button of the ascension's popups, with its text so far above the middle.
Node* addPopupButton(Node* menu, const std::string& name, const std::string& text, float textAbove,
                     std::function<void()> click);

}  // namespace infinite
