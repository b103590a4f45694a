/*
 * Builds the shared pieces of the home screens: panels, buttons, prices, toasts and the offer rows
 * of the lists. Positions on a button are given as shares of its size, so that they fit buttons of
 * different sizes. An OfferRow puts its parts into a list cell and keeps pointers to them, through
 * which a screen adds its own pictures and texts.
 */
#include "game/home/HomeLooks.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Layout.h"
#include "game/growth/UpgradeBtn.h"
#include "game/ui/Refresher.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"

using ModelCell::UpgradeBtn;

namespace home {

namespace {

Vec2 shareOf(const Node* node, float x, float y) {
  return {node->width() * x, node->height() * y};
}

}  // namespace

Layout* panel(Size size) {
  Layout* layout = Layout::create(size);
  layout->setBackgroundColor({29, 41, 51});
  return layout;
}

Button* button(const std::string& name, const std::string& picture, std::function<void()> onClick,
               const std::string& disabledPicture) {
  Button* made = Button::create(picture, "", disabledPicture);
  made->setName(name);
  made->setPressZoom(0.05f);
  // Without a callback no handler is set, so the caller can add one later, as OfferRow does for
  // its buy button.
  if (onClick) made->onClick([onClick = std::move(onClick)](Ref*) { onClick(); });
  return made;
}

// On a button 200 wide the gem stands at 35, and the number begins at 70 and grows to the right.
void addGemPrice(Node* button, long long price, float heightShare) {
  ui::put(button, Sprite::create(gemIcon), shareOf(button, 0.175f, heightShare));
  const ui::Look look{
      .size = 30, .color = ui::yellow, .box = {85, 25}, .horizontal = Align::start, .font = fonts::number};
  ui::put(button, ui::label(std::to_string(price), look), shareOf(button, 0.35f, heightShare), {0, 0.5f});
}

void addGain(Node* button, const std::string& gain) {
  ui::put(button, ui::label("+" + gain, {.font = fonts::number}), shareOf(button, 0.5f, 0.8f), {0.5f, 1});
}

void toastOver(const Node* button, float heightShare, const std::string& text) {
  // The toast stands a quarter of the button's height above the given share, and 10 more: for
  // share 0.5 and height 100 that is 75 up the button, plus 10.
  const Vec2 place = button->toWorld(shareOf(button, 0.5f, heightShare + 0.25f));
  PopupToast::showImmediately(text, place.x, place.y + 10);
}

OfferRow::OfferRow(Node* cell, int number, const std::string& title, std::function<void()> onClickIcon,
                   std::function<void(const Node* button)> onClickBuy) {
  // The background is 5 lower than the cell, 130 of 135, which leaves a gap between rows.
  const Size size(cell->width(), height - 5);
  background = ui::put(cell, NineSlice::create("Assets/ui_common/list_bg_1.png", {0, 51, 150, 10}, size),
                       ui::middle(cell));
  const std::string suffix = std::to_string(number);
  iconButton = button("ICON_" + suffix, "Assets/ui_common/box_quest.png", std::move(onClickIcon));
  ui::put(background, iconButton, {3, size.height / 2}, {0, 0.5f});
  name = ui::put(background, ui::label(title, {.size = 26, .color = ui::yellow}),
                 {textLeft, size.height - textMargin}, {0, 1});
  // The handler has to pass on the button itself, so the button is made first and gets its handler
  // afterwards.
  buyButton = button("BUY_" + suffix, UpgradeBtn::brightPicture, nullptr);
  buyButton->onClick(ui::singleClick([buy = buyButton, onClickBuy](Ref*) { onClickBuy(buy); }));
  ui::put(background, buyButton, {size.width - 5, size.height / 2}, {1, 0.5f});
}

// Only the picture changes here and the button isn't disabled, so onClickBuy must itself deal with
// a purchase that can't be made.
void OfferRow::greyUnless(std::function<bool()> canBuy) const {
  addRefresher(buyButton, 1, [buy = buyButton, canBuy = std::move(canBuy)] {
    buy->setPicture(canBuy() ? UpgradeBtn::brightPicture : UpgradeBtn::greyPicture);
  });
}

}  // namespace home
