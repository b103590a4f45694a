#pragma once

#include <functional>
#include <string>

#include "game/spirits/E_SPIRIT_EFFECT.h"
#include "game/ui/Ui.h"

class InfoWeaponSpirit;

// What several screens of the spirits show alike.
namespace spiritViews {

using Button = TovNode::TovMenuItemSprite;

inline constexpr E_SPIRIT_EFFECT effects[] = {E_SPIRIT_EFFECT::DAMAGE, E_SPIRIT_EFFECT::GOLD,
                                              E_SPIRIT_EFFECT::KEY};
inline constexpr Rgb gain{51, 255, 0};
inline constexpr float reddotSeconds = 2;

// --- Texts
std::string effectName(E_SPIRIT_EFFECT effect);
std::string gradeName(int grade);
std::string exactNumber(double value);
// A text that begins at the left edge of its box, and one that ends at the right; both stay on one line.
CText* putLeft(Node* parent, const std::string& text, Vec2 place, ui::Look look);
CText* putRight(Node* parent, const std::string& text, Vec2 place, ui::Look look);
// Makes a label of a shortened percentage into a button that tells all its digits.
Button* tellingExactly(CText* label, double percent);

// --- Spirits
// Only its shadow, as long as the player doesn't own it.
Sprite* picture(const InfoWeaponSpirit& spirit, float scale);
// The picture in the box of its grade.
Sprite* box(const InfoWeaponSpirit& spirit);
// Hangs the plate with its name below such a box.
Sprite* addNamePlate(Node* box, const InfoWeaponSpirit& spirit);
// Lets a frame blink around such a box.
Node* addHighlight(Node* box);
Node* smeltingPlate(int step, Size size, bool isAtMaximum = false);
// The seal of a contract: bright and glowing once it is made, else its empty place.
Sprite* contractMark(int contract, bool isMade, float scale = 1);
Sprite* addContractGlow(Node* mark);

// --- Buttons
// Puts a button with a name into a menu of its own.
Button* addButton(Node* parent, const std::string& name, Button* button, Vec2 place, Vec2 anchor);
// A caption, which has ui::captionTag, above a price.
Button* priceButton(const std::string& picture, Size size, const std::string& caption, Node* price,
                    std::function<void()> press);

// Tells all screens that balances and spirits have changed.
void announce();
// The notice for a price that the player can't pay.
void showShortage(const std::string& key = "t_ui_error_31");

}  // namespace spiritViews
