#pragma once

#include "game/player/E_PLACE.h"

class Sprite;

// How a piece of pet equipment looks on all screens.
namespace pieceView {

inline constexpr const char* slotPicture = "Assets/ui/pet/btn_pet_icon_slot3_1.png";

Sprite* icon(int piece);
// The icon in a slot.
Sprite* slot(int piece);
// The head of the pet that wears it.
Sprite* wearer(int piece, E_PLACE place, float scale);
// A bar of its spare copies against those that its next level takes; full at the highest level.
Sprite* copiesBar(int piece);

}  // namespace pieceView
