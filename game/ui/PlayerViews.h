#pragma once

#include "game/ui/Ui.h"

// How players appear on each other's screens.
namespace ui {

// A label for what a player has written, such as a name or a message. It has the letters of all languages,
// and takes no colour marks from its text, also not from a later one. The font of the look is ignored.
CText* playerText(const std::string& text, const Look& look = {});
// The same as the heading of a popup's frame.
void addNameAsTitle(Node* frame, const std::string& name, float size);

// The face of a hero for a box of that width: that of his skin where it has one, else his head. Skin 0 is
// none.
struct Face {
  Sprite* sprite = nullptr;
  bool isOfSkin = false;
};
Face heroFace(int skin, int head, float boxWidth);

}  // namespace ui
