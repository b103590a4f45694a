/*
 * Lists the box's prizes with their counts and chances below an explaining text. init copies the
 * prizes from EventDrawLimitManager, and the table then asks for its rows one by one by their
 * index in that copy. Nothing is requested from the server, so the list shows what the last reply
 * brought.
 */
#include "game/seasonal/draw/PopupEventDrawLimitInfo.h"

#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/seasonal/draw/DrawViews.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"

namespace {

constexpr Size rowSize{600, 54};

}  // namespace

bool PopupEventDrawLimitInfo::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Taken before initUi, which makes the table that asks for its rows. As a copy it keeps the
  // indices valid when a later reply replaces the manager's list.
  _items = EventDrawLimitManager::getInstance()->getListItems();
  initUi();
  return true;
}

void PopupEventDrawLimitInfo::initUi() {
  constexpr float textHeight = 200, bottom = 25;
  _frame->setContentSize(drawViews::frameSize);
  addTitle(ui::text("t_ui_token_text_info"));
  addCloseButton();
  // In the frame of 732 by 1284 this gives left = 66 and listTop = 1009. The text stands on
  // listTop and the table fills the 984 below it, down to the margin.
  const float left = (_frame->width() - rowSize.width) / 2, listTop = _frame->height() - 75 - textHeight;
  const ui::Look look{.box = {rowSize.width, textHeight}, .horizontal = Align::start};
  ui::put(_frame, ui::label(ui::text("t_ui_token_text_infocontents"), look), {left, listTop}, {0, 0});
  ui::put(_frame, TableView::create(this, {rowSize.width, listTop - bottom}, ScrollDirection::vertical, true),
          {left, bottom});
}

int PopupEventDrawLimitInfo::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_items.size());
}

Size PopupEventDrawLimitInfo::tableCellSizeForIndex(TableView*, int) {
  return rowSize;
}

TableViewCell* PopupEventDrawLimitInfo::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  const auto& prize = _items[index];
  const InfoItems* item =
      ItemsManager::getInstance()->getItems(prize.itemIdx, prize.itemCount, prize.typeParams);
  // An unknown item leaves an empty row, so the other rows keep their indices.
  if (!item) return cell;
  constexpr float y = rowSize.height / 2;
  const Rgb color = prize.isLimited() ? ui::gold : Rgb::white;
  const auto addColumn = [cell, color](const std::string& text, float left, float width, Align align) {
    const ui::Look look{.color = color, .box = {width, rowSize.height}, .horizontal = align, .wraps = false};
    ui::put(cell, ui::label(text, look), {left, y}, {0, 0.5f});
  };
  ui::put(cell, ui::itemIcon(item, 44), {22, y});
  addColumn(item->getText(), 56, 284, Align::start);
  addColumn(item->getCountText(), 340, 130, Align::end);
  // The chance is in hundredths of a percent: 25 is shown as 0.25%. Dividing by 100.0 rather than
  // 100 keeps the decimals.
  addColumn(TovUtils::format("%.2f%%", prize.itemChance / 100.0), 480, 120, Align::end);
  return cell;
}
