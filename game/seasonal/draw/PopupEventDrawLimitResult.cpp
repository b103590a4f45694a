/*
 * Turns the text of a reward into items and shows them in a grid for which the popup itself is the
 * data source. The items are read before the views are built, because the table's rows are counted
 * and filled from them. A press on a draw button hands the wanted number of draws to the stored
 * callback and then closes the popup.
 */
#include "game/seasonal/draw/PopupEventDrawLimitResult.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/ItemsManager.h"
#include "game/seasonal/draw/DrawViews.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/ui/Ui.h"

bool PopupEventDrawLimitResult::init(const std::string& reward) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _items = ItemsManager::getInstance()->getConvertArray(reward);
  initUi();
  return true;
}

void PopupEventDrawLimitResult::initUi() {
  constexpr float gridBottom = 150;
  _frame->setContentSize(drawViews::frameSize);
  addTitle(ui::text("t_ui_token_title"));
  addCloseButton();
  const float middle = _frame->width() / 2, top = _frame->height() - 75;
  Sprite* plate =
      ui::put(_frame, Sprite::create("Assets/ui_common/base_text_1_4.png"), {middle, top - 6}, {0.5f, 1});
  ui::put(plate,
          ui::label(ui::text("t_ui_shop_bonus_msg_3"), {.box = {plate->width() * 0.95f, plate->height()}}),
          ui::middle(plate));
  // The grid fills what is left between the buttons and the plate: a frame 900 high gives 900 - 75
  // - 60 - 150 = 615.
  const Size grid(drawViews::rowSize.width, top - 60 - gridBottom);
  ui::put(_frame, TableView::create(this, grid, ScrollDirection::vertical, true),
          {middle - grid.width / 2, gridBottom});
  drawViews::addDrawButtons(_frame, {middle, 75}, [this](int count) { onClickDraw(count); });
}

// With no callback set, the press merely closes the popup.
void PopupEventDrawLimitResult::onClickDraw(int count) {
  if (_drawAgain) _drawAgain(count);
  hide();
}

int PopupEventDrawLimitResult::numberOfCellsInTableView(TableView*) {
  return drawViews::rowsFor(_items.size());
}

Size PopupEventDrawLimitResult::tableCellSizeForIndex(TableView*, int) {
  return drawViews::rowSize;
}

TableViewCell* PopupEventDrawLimitResult::tableCellAtIndex(TableView* table, int row) {
  return drawViews::row(table, row, _items.size(), [this](size_t index) {
    // Ten draws bring an eleventh prize.
    constexpr size_t bonusIndex = 10;
    // The index counts from zero over the whole reward, not within the row, so a result of ten
    // items or fewer gets no bonus mark.
    const InfoItems* item = _items[index];
    // The count is part of the comparison, along with the item and its parameters.
    const bool isBest = EventDrawLimitManager::getInstance()->isBestItem(
        item->getIdx(), item->getTypeParams(), item->getCount());
    Node* card = drawViews::card(item, SafeFormat::fill("x %s", item->getCountText()), isBest);
    if (index == bonusIndex) {
      ui::put(card, Sprite::create("Assets/ui_common/bonus_1_1.png"), {card->width(), card->height()}, {1, 1})
          ->setName("BONUS");
    }
    return card;
  });
}
