#pragma once

#include <string>

#include "game/ui/TovMenuItemSprite.h"

namespace ui {

// A button that swells while it is pressed. Without a picture for it, a disabled one looks as always.
TovNode::TovMenuItemSprite* swellingButton(const std::string& picture, MenuItem::Callback callback,
                                           const std::string& disabledPicture = "");

// Gives a button another picture, pressed or not. The picture that it has already costs next to nothing.
void setButtonPicture(TovNode::TovMenuItemSprite* button, std::string_view picture);

}  // namespace ui
