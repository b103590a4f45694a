/*
 * Builds the parts that the draw's screens share: prize cards, the centred rows of a grid and the
 * two draw buttons. rowsFor and row split the cards by the same constant, so a grid has to give
 * both the same number of cards. No state is kept here; the buttons read the coins from
 * EventDrawLimitManager again and again.
 */
#include "game/seasonal/draw/DrawViews.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "engine/scroll/TableView.h"
#include "game/core/items/InfoItems.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"

namespace {

constexpr size_t cardsInRow = 3;
constexpr float gap = 20;

MenuItem* drawButton(int count, const char* captionKey, const char* coinsKey,
                     const std::function<void(int)>& draw) {
  // The capture copies draw, so the caller's function needn't outlive this call. The refresher
  // below copies only the pointer coinsKey, so that text must outlive the button, as a literal
  // does.
  auto* button = ui::wideButton("Assets/ui_common/btn_1_1_on.png", {290, 100}, [=](Ref*) { draw(count); });
  button->setName(SafeFormat::fill("DRAW_%d", count));
  ui::put(button, ui::label(ui::text(captionKey), {.box = {270, 40}}), {145, 68});
  ui::put(button, Sprite::create(drawViews::coinIcon), {80, 30}, {1, 0.5f});
  const ui::Look look{.size = 20, .color = ui::gold, .box = {195, 30}, .horizontal = Align::start};
  CText* coins = ui::put(button, ui::label("", look), {86, 30}, {0, 0.5f});
  // The mailbox may bring coins while the button is there.
  addRefresher(coins, 0.1f, [coins, coinsKey] {
    coins->setString(ui::text(coinsKey, EventDrawLimitManager::getInstance()->getCoin()));
  });
  return button;
}

}  // namespace

Node* drawViews::card(const InfoItems* item, const std::string& footnote, bool isBest) {
  Sprite* box = Sprite::create(isBest ? "Assets/ui/event/token_christmas_box_1_2.png"
                                      : "Assets/ui/event/token_christmas_box_1_1.png");
  if (!item) return box;
  const float middle = box->width() / 2;
  const ui::Look look{.size = 20, .color = {232, 220, 180}, .box = {box->width() - 16, 30}, .wraps = false};
  ui::put(box, ui::itemIcon(item, 88), {middle, box->height() - 68});
  ui::put(box, ui::label(item->getText(), look), {middle, 44}, {0.5f, 0});
  ui::put(box, ui::label(footnote, look), {middle, 44}, {0.5f, 1});
  return box;
}

int drawViews::rowsFor(size_t cards) {
  // Rounds up: 7 cards give (7 + 2) / 3 = 3 rows, 6 give 2 and none give 0.
  return static_cast<int>((cards + cardsInRow - 1) / cardsInRow);
}

TableViewCell* drawViews::row(TableView* grid, int row, size_t cards,
                              const std::function<Node*(size_t)>& cardAt) {
  TableViewCell* cell = grid->takeEmptyCell();
  const size_t first = row * cardsInRow, end = std::min(first + cardsInRow, cards);
  for (size_t index = first; index < end; ++index) {
    Node* card = cardAt(index);
    // The distance from the row's middle index, which centres a short last row too: three cards
    // get -1, 0 and 1, two get -0.5 and 0.5, a single one 0. The floats keep the halves and the
    // negative values that size_t would lose.
    const float fromMiddle = static_cast<float>(index) - static_cast<float>(first + end - 1) / 2;
    ui::put(cell, card, {rowSize.width / 2 + fromMiddle * (card->width() + gap), rowSize.height / 2});
  }
  return cell;
}

void drawViews::addDrawButtons(Node* parent, Vec2 middle, const std::function<void(int)>& draw) {
  auto* menu = ui::addMenu(parent, middle);
  menu->add(drawButton(1, "t_ui_token_btn_buy_single_1", "t_ui_token_btn_buy_single_2", draw));
  menu->add(drawButton(10, "t_ui_token_btn_buy_multiple_1", "t_ui_token_btn_buy_multiple_2", draw));
  menu->alignInRow(gap);
}
