#pragma once

#include <string>

#include "game/core/TextManager.h"
#include "game/ui/CText.h"
#include "game/ui/Fonts.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"

class Sprite;
class TimedAction;

// Short forms of what every screen is built of:
//
//   ui::put(_frame, ui::label(ui::text("t_ui_notice"), {.size = 32, .color = ui::gold}), {250, 400});
//
//   auto* menu = ui::addMenu(_frame, {250, 70});
//   menu->add(ui::button("Assets/ui_common/btn_on.png", ui::text("t_ui_yes"), [this](Ref*) { take(); }));
//   menu->add(ui::button("Assets/ui_common/btn_off.png", ui::text("t_ui_no"), [this](Ref*) { hide(); }));
//   menu->alignInRow(10);
namespace ui {

// The colour of titles, and that of names, prices and whatever else stands out.
inline constexpr Rgb gold{255, 210, 28};
inline constexpr Rgb yellow{255, 216, 0};

// The text of a key in the player's language, its places filled with the values.
template <class... Values>
std::string text(const std::string& key, const Values&... values) {
  if constexpr (sizeof...(Values) == 0) {
    return TextManager::getInstance()->text(key);
  } else {
    return TextManager::getInstance()->textFormat(key, values...);
  }
}

// What a text looks like: white and centred, unless something else is said.
struct Look {
  float size = 24;
  Rgb color = Rgb::white;
  // Longer texts wrap and shrink to fit; 0 leaves a side free.
  Size box{};
  Align horizontal = Align::centre;
  Align vertical = Align::centre;
  bool wraps = true;
  const char* font = fonts::normal;
};
CText* label(const std::string& text, const Look& look = {});

// Adds the child at a place of the parent, counted from its bottom left corner, and gives it back.
template <class T>
T* put(Node* parent, T* child, Vec2 position) {
  child->setPosition(position);
  parent->add(child);
  return child;
}
// The anchor is the point of the child that stands there.
template <class T>
T* put(Node* parent, T* child, Vec2 position, Vec2 anchor) {
  child->setAnchor(anchor);
  return put(parent, child, position);
}

// The middle of a node, in its own space.
Vec2 middle(const Node* node);
// An empty node of that size, to lay things out in.
Node* group(Size size);
// Scales a picture so that its longer side has that length.
void fit(Node* picture, float length);

// A picture in pixel art, enlarged without a blur.
Sprite* pixelArt(const std::string& picture, float scale);

// A button with a picture and perhaps a text on it, for a menu.
TovNode::TovMenuItemSprite* button(const std::string& picture, MenuItem::Callback callback);
TovNode::TovMenuItemSprite* button(const std::string& picture, const std::string& text,
                                   MenuItem::Callback callback, float textSize = 24);
// The same with the picture stretched to a size.
TovNode::TovMenuItemSprite* wideButton(const std::string& picture, Size size, MenuItem::Callback callback);
TovNode::TovMenuItemSprite* wideButton(const std::string& picture, Size size, const std::string& text,
                                       MenuItem::Callback callback, float textSize = 24);
// Greys a button that has nothing to do now, and lets it take no press.
void setUsable(TovNode::TovMenuItemSprite* button, bool isUsable);
// The picture for a button that ticks something; setNormalImage shows the other one.
Sprite* checkBox(bool isTicked);
// Plays the pictures 1 to `count` of a path such as "Assets/ui_common/loading%d.png".
TimedAction* play(const std::string& pictures, int count, float secondsPerPicture = 0.1f);

// An empty menu; its buttons count their places from the given one.
TovNode::TovMenu* addMenu(Node* parent, Vec2 position = {});

}  // namespace ui
