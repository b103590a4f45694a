/*
 * Lays a row out from both ends: the box stands at the left, buttons line up leftwards from the
 * right edge, and the texts get the width between. The number of buttons added so far is the one
 * piece of layout state; it places the next button and measures the room for a text. A text is
 * measured once, when it is added, so a button that comes later would lie over it.
 */
#include "game/costumes/tabs/CostumeRow.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/ItemViews.h"

namespace {

constexpr Size buttonSize{120, 120};
constexpr float buttonGap = 4;
constexpr const char* readyButton = "Assets/ui_common/btn_upgrade_bg_2.png";
constexpr const char* greyButton = "Assets/ui_common/btn_upgrade_bg_2_max.png";

}  // namespace

bool CostumeRow::init(Size size, bool isWorn) {
  if (!NineSlice::init(isWorn ? "Assets/ui_common/list_bg_2.png" : "Assets/ui_common/list_bg_1.png", {},
                       size))
    return false;
  _menu = ui::addMenu(this);
  return true;
}

CostumeRow::Button* CostumeRow::addBox(const std::string& picture, float boxHeight,
                                       MenuItem::Callback press) {
  constexpr float boxWidth = 116;
  Button* box = ui::wideButton("Assets/ui_common/box_quest.png", {boxWidth, boxHeight}, std::move(press));
  if (!picture.empty()) ui::put(box, ui::pixelArt(picture, 2), ui::middle(box));
  // The box is anchored at its right edge, so it reaches from 6 to 122 and leaves 8 before the
  // texts begin.
  return ui::put(_menu, box, {122, height() / 2}, {1, 0.5f});
}

CostumeRow::Button* CostumeRow::addButton(const std::string& name, MenuItem::Callback press,
                                          bool isAffordable) {
  // Being too dear changes the picture and nothing else. The press still arrives, so the callback
  // has to check the purse itself.
  Button* button = ui::wideButton(isAffordable ? readyButton : greyButton, buttonSize, std::move(press));
  button->setName(name);
  // Counting up here moves each further button one place to the left: the first has its right edge
  // at width - 8, the second at width - 132.
  const float right =
      width() - 2 * buttonGap - static_cast<float>(_buttons++) * (buttonSize.width + buttonGap);
  return ui::put(_menu, button, {right, height() / 2}, {1, 0.5f});
}

CostumeRow::Button* CostumeRow::addButton(const std::string& name, const std::string& text,
                                          MenuItem::Callback press) {
  Button* button = addButton(name, std::move(press));
  addCaption(button, text, 0.5f);
  return button;
}

CostumeRow::Button* CostumeRow::addStateButton(const std::string& name, const std::string& text) {
  // A state takes up a place in the line like any other button. It has no callback, so it is
  // disabled as well as grey.
  Button* button = addButton(name, nullptr, false);
  button->setEnabled(false);
  addCaption(button, text, 0.5f);
  return button;
}

CText* CostumeRow::addCaption(Node* button, const std::string& text, float level) {
  const ui::Look look{.color = ui::yellow, .box = {button->width() * 0.9f, 40}, .wraps = false};
  return ui::put(button, ui::label(text, look), {button->width() / 2, button->height() * level});
}

void CostumeRow::addPrice(Node* button, const std::string& icon, long long price, float level, Rgb color) {
  const ui::AmountLook look{.iconSide = 36, .color = color, .maxWidth = button->width() * 0.9f};
  ui::put(button, ui::amount(icon, "x" + std::to_string(price), look),
          {button->width() / 2, button->height() * level});
}

float CostumeRow::textWidth() const {
  // With one button the texts end at width - 136 and the button begins at width - 128, so 8 stay
  // free between them, whatever the number of buttons.
  return width() - textLeft - 3 * buttonGap - static_cast<float>(_buttons) * (buttonSize.width + buttonGap);
}

CText* CostumeRow::addText(const std::string& text, float depth, float boxHeight, float size, Rgb color) {
  CText* label = ui::label(text, {.size = size,
                                  .color = color,
                                  .box = {textWidth(), boxHeight},
                                  .horizontal = Align::start,
                                  .vertical = Align::start});
  label->setLineSpacing(-5);
  // The anchor is the upper left corner, so the depth is measured to the top of the text's box and
  // not to its middle.
  return ui::put(this, label, {textLeft, height() - depth}, {0, 1});
}
