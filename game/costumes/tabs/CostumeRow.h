#pragma once

#include <string>

#include "engine/nodes/NineSlice.h"
#include "game/ui/Ui.h"

// One row of the dressing room's lists: a box with a picture, texts beside it, and buttons at the right.
class CostumeRow : public NineSlice {
 public:
  using Button = TovNode::TovMenuItemSprite;
  // Where the texts begin.
  static constexpr float textLeft = 130;

  // What the hero wears stands out from the other rows.
  static CostumeRow* create(Size size, bool isWorn) { return make<CostumeRow>(size, isWorn); }
  bool init(Size size, bool isWorn);
  using NineSlice::init;

  // The box at the left, of that height. The picture may be "".
  Button* addBox(const std::string& picture, float boxHeight, MenuItem::Callback press);

  // Buttons line up from the right edge. One that is too dear for the player is grey, but can be pressed.
  Button* addButton(const std::string& name, MenuItem::Callback press, bool isAffordable = true);
  // A button that says one thing, and one that only tells a state.
  Button* addButton(const std::string& name, const std::string& text, MenuItem::Callback press);
  Button* addStateButton(const std::string& name, const std::string& text);
  // These go onto a button, at a share of its height.
  static CText* addCaption(Node* button, const std::string& text, float level);
  static void addPrice(Node* button, const std::string& icon, long long price, float level,
                       Rgb color = ui::yellow);

  // The room that the buttons have left for the texts.
  float textWidth() const;
  // A text that hangs so far below the row's upper edge, and shrinks to fit.
  CText* addText(const std::string& text, float depth, float boxHeight, float size, Rgb color = Rgb::white);
  // For further buttons among the texts.
  Node* menu() const { return _menu; }

 private:
  Node* _menu = nullptr;
  int _buttons = 0;
};
