/*
 * Draws the contents of a purchase popup but keeps neither the count nor the price. Arrows and
 * button report to the two callbacks, and the owner answers with the draw methods. The labels for
 * price and times start empty, so the owner also has to call those methods once after creation.
 */
#include "game/ui/hud/TimeSkipPanel.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/ui/Countdown.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"

namespace {

constexpr float middleX = TimeSkipPanel::size.width / 2;

// Joins a translated caption and the remaining time as "caption : clock", for both time lines
// alike.
std::string timeLine(const std::string& key, long long seconds) {
  return ui::text(key) + " : " + ui::asClock(ui::TimeLeft(seconds));
}

}  // namespace

bool TimeSkipPanel::init(const std::string& message, const Arrow& onArrow,
                         const std::function<void()>& onBuy) {
  if (!Node::init()) return false;
  ui::put(this, ui::label(message, {.box = {450, 60}}), {middleX, 338});
  uiPrice(onArrow);
  _leftLabel = ui::put(this, ui::label("", {.color = ui::dimText}), {middleX, 190});
  _afterLabel = ui::put(this, ui::label("", {.color = ui::gold}), {middleX, 152});
  // The callback is copied into the button, because the parameter is only a reference and the
  // click comes later.
  auto* button =
      ui::button("Assets/ui_common/popup_btn_no.png", ui::text("t_ui_confirm"), [onBuy](Ref*) { onBuy(); });
  button->setName("SKIP");
  ui::addMenu(this, {middleX, 70})->add(button);
  uiCurrency();
  return true;
}

// Creates _priceLabel, so it has to run before the first drawPrice().
void TimeSkipPanel::uiPrice(const Arrow& onArrow) {
  constexpr float boxSide = 82;
  const Vec2 centre(middleX, 260);
  Node* box =
      ui::put(this, NineSlice::create("Assets/ui_common/box_item.png", {}, {boxSide, boxSide}), centre);
  ui::put(box, Sprite::create("Assets/icon/icon_coin_2.png"), {boxSide / 2, 52});
  _priceLabel = ui::put(box, ui::label("", {.size = 22, .font = fonts::number}), {boxSide / 2, 17});
  _priceLabel->setName("PRICE");

  auto* menu = ui::addMenu(this, centre);
  for (const int by : {-1, 1}) {
    // Passes on just the direction, -1 or 1. What count follows from it, and what happens at
    // either end, is up to the owner.
    auto* arrow = ui::button(by < 0 ? "Assets/ui_common/arrow_L01.png" : "Assets/ui_common/arrow_R01.png",
                             [onArrow, by](Ref*) { onArrow(by); });
    arrow->setName(by < 0 ? "LESS" : "MORE");
    // The area that takes the touch is half as large again as the picture in each direction.
    arrow->setTouchRect(arrow->contentSize() * 1.5f);
    // The direction also gives the side: x is -82 for less and 82 for more, from the middle of the
    // price box.
    ui::put(menu, arrow, {by * boxSide, 0});
  }
}

void TimeSkipPanel::uiCurrency() {
  // Stands outside the panel's own area: its lower edge is at 450 + 5 = 455, above the top.
  Node* bar = ui::put(
      this, NineSlice::create("Assets/ui_common/popup_mini_scale2_4.png", {27, 27, 6, 6}, {size.width, 60}),
      {middleX, size.height + 5}, {0.5f, 0});
  UICurrency* coins = UICurrency::create({E_ITEMS::COSTUME_COIN}, {180, 50});
  coins->setCurrencyEffect(false);
  ui::put(bar, coins, ui::middle(bar), {0.5f, 0.5f});
}

// This and the two methods below use labels that init() creates, and don't check them.
void TimeSkipPanel::drawPrice(int coins) {
  _priceLabel->setString(std::to_string(coins));
}

void TimeSkipPanel::drawTimeLeft(long long seconds) {
  _leftLabel->setString(timeLine("t_ui_time_now", seconds));
}

void TimeSkipPanel::drawTimeAfter(long long seconds) {
  _afterLabel->setString(timeLine("t_ui_time_reduction", seconds));
}
