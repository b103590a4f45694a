/*
 * Builds the views of a player's name and face.
 */
#include "game/ui/PlayerViews.h"

#include "engine/base/Text.h"
#include "engine/nodes/Sprite.h"

CText* ui::playerText(const std::string& text, const Look& look) {
  // Left empty until the font is set: with a platform font, setString takes the text as written,
  // so "{#red:A}" in a name is shown and not read as a colour.
  CText* written = label("", look);
  written->setFontName("Helvetica");
  written->setString(text);
  return written;
}

void ui::addNameAsTitle(Node* frame, const std::string& name, float size) {
  const Look look{.size = size, .color = gold, .box = {frame->width() - 160, 60}};
  // 37.5 is half of the 75 that AreaStack keeps for a title.
  put(frame, playerText(name, look), {frame->width() / 2, frame->height() - 37.5f});
}

ui::Face ui::heroFace(int skin, int head, float boxWidth) {
  Sprite* face = Sprite::create(skin == 0 ? "" : text::format("Assets/icon_hero/skin_%d.png", skin));
  if (face->hasPicture()) {
    face->setScale(boxWidth / face->width());
    return {face, true};
  }
  // Used when the skin gave no picture: head 7 reads head_07.png, at a fixed scale instead of one
  // fitted to boxWidth. The flag tells the caller which kind it got.
  face->setPicture(text::format("Assets/icon_costume/head_%02d.png", head));
  face->setScale(1.2f);
  return {face, false};
}
