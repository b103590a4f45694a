#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

class CText;
class InfoItems;
class Node;

// What the lists of missions and achievements share. A row's places go by parts of its box's size.
namespace missionLooks {

inline constexpr Rgb goalColor{92, 203, 255};
inline constexpr Rgb rewardColor{167, 188, 208};
// The room for a line between the reward's frame and the row's button, which is that of the gauge below it.
inline constexpr float besideButton = 360;

// Stands the frame of a popup of that size on the bottom of the screen, and gives the frame's size.
Size placeFrame(Node* frame, Size popup);
// The strip that names the columns of a list of missions.
Node* listHeader();

// The box of a row, in the middle of its cell.
Node* addRowBox(Node* cell, Size size);
// The frame at the left end of a row with the reward's picture, which may be null.
Node* addRewardFrame(Node* box, const std::string& picture, const InfoItems* reward);
// "Gems +50", or "" for null.
std::string rewardText(const InfoItems* reward);
// One line of text beside the reward's frame. It shrinks to its room.
CText* addLine(Node* box, const std::string& text, float level, float size, Rgb color,
               float width = besideButton);

}  // namespace missionLooks
