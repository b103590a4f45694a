#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/widgets/MenuItem.h"

namespace TovNode {
class TovMenuItemSprite;
}

// The texts on a row of tabs: white on the chosen one, and dim on the others.
namespace ui {

// Text that steps back, but can still be read on the game's dark blue.
inline constexpr Rgb dimText{165, 175, 198};
// A tab's text is its child with this tag.
inline constexpr int captionTag = 10000;

// The usual tab of a popup, with its text.
MenuItem* tabButton(const std::string& caption, Size size, bool isChosen, MenuItem::Callback callback);
// A tall tab, with a picture above its text.
TovNode::TovMenuItemSprite* iconTab(const std::string& icon, const std::string& caption, Size size,
                                    bool isChosen, MenuItem::Callback callback);
void drawCaption(Node* tab, bool isChosen);
// For a menu whose buttons have the chosen look as their disabled picture: chooses the one with that tag.
void chooseTab(Node* menu, int tag);

}  // namespace ui
