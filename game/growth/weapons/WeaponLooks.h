#pragma once

#include <string>

#include "engine/base/Color.h"
#include "game/player/Kinds.h"

class Node;
namespace ModelInfo {
class InfoEquipWeapon;
}

// How a weapon is shown, alike in its row and in the popups.
namespace weapons {

// The frame around a legend, and around any weapon in a popup.
inline constexpr const char* legendBox = "Assets/ui/mine/week_weaponbox.png";
inline constexpr const char* dividingLine = "Assets/ui/mine/week_weaponline.png";
// Light, to be read on the blue row of the weapon in hand too.
inline constexpr Rgb legendColor{255, 175, 250};

// Puts the weapon into the middle of a square box, smaller than usual where it wouldn't fit.
void addPicture(Node* box, E_EQUIP weapon);
// "12. Name", and the colour in which that is written.
std::string numberedName(const ModelInfo::InfoEquipWeapon& info);
Rgb nameColor(const ModelInfo::InfoEquipWeapon& info);

// Adds an empty area to the frame of a popup, between two heights and with a margin at both sides.
Node* addArea(Node* frame, float bottom, float top);

}  // namespace weapons
