#pragma once

#include "engine/base/Color.h"
#include "game/ui/TovMenuItemSprite.h"

class CText;
class PassInfo;

// What the screens of the dungeon pass have in common.
namespace passLooks {

// The colour of what isn't the player's yet, or is over.
inline constexpr Rgb dimmed{128, 128, 128};

// A row of the ladder or of badges has a bar on each side, and the two mirror each other.
enum class Side { LEFT, RIGHT };
// Where a bar has its box, and where the text or the button beside that.
Vec2 boxPlace(const Node* bar, Side side);
Vec2 textPlace(const Node* bar, Side side);

// A box with a badge's icon; empty for a badge that the catalogue lacks.
Node* badgeBox(int badge, float side);
// A bar with that box, named "BOX", and the badge's name and bonus.
Node* badgeBar(const std::string& picture, int badge, Side side = Side::LEFT);

// The sparkling button that leads to the purchase. It says how the pass stands, and turns grey when its sale
// ends.
TovNode::TovMenuItemSprite* saleButton(PassInfo* pass, MenuItem::Callback pressed);

// Puts an empty plate for the time that is left, and gives back its text.
CText* addTimePlate(Node* parent, Vec2 position);
// Keeps that text up to date: with the end of a bought pass, or else with the end of the sale.
void showTimeLeft(CText* label, PassInfo* pass);

}  // namespace passLooks
