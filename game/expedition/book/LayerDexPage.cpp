/*
 * Lays out a grid of numbered entries, five to a row, and leaves the look of each one to the
 * subclass's createEntry. A click stores the number in _selected, has the subclass show it through
 * drawInfo, then reloads the table so that the frame moves to the new entry. uiList has to run
 * before setEntries or drawList, since both of these reload the table that it makes.
 */
#include "game/expedition/book/LayerDexPage.h"

#include "engine/nodes/Sprite.h"
#include "game/expedition/book/DexViews.h"
#include "game/ui/Ui.h"

namespace {

constexpr int columns = 5;
// The frame of the selected entry stands out at its sides.
constexpr float sideRoom = 4;
constexpr Size rowSize{620 + 2 * sideRoom, 160};
constexpr float columnWidth = 126;

}  // namespace

bool LayerDexPage::initPage(Size size) {
  return ColorLayer::init(Rgba(0, 0, 0, 0), size);
}

Node* LayerDexPage::addTop(float areaWidth) {
  Node* area = ui::put(this, ui::group({areaWidth, dex::topHeight}), {width() / 2, height()}, {0.5f, 1});
  area->setZ(1);
  return area;
}

Node* LayerDexPage::addBottomAndList() {
  constexpr float bottomHeight = 210;
  uiList(bottomHeight, height() - dex::topHeight - bottomHeight);
  return ui::put(this, ui::group({width(), bottomHeight}), {});
}

void LayerDexPage::uiList(float bottom, float listHeight) {
  _table = TableView::create(this, {rowSize.width, listHeight}, ScrollDirection::vertical, true);
  ui::put(this, _table, {(width() - rowSize.width) / 2, bottom})->setName("ENTRIES");
}

void LayerDexPage::setEntries(std::vector<int> numbers) {
  _entries = std::move(numbers);
  drawList();
}

// Both ends are included, and a last number below the first gives an empty grid.
void LayerDexPage::setEntries(int first, int last) {
  std::vector<int> numbers;
  for (int number = first; number <= last; ++number) numbers.push_back(number);
  setEntries(std::move(numbers));
}

void LayerDexPage::drawList() {
  _table->reloadInPlace();
}

void LayerDexPage::onClickEntry(int number) {
  _selected = number;
  drawInfo();
  drawList();
}

// Rounds up so that a row that is not full still counts: 11 entries give (11 + 4) / 5 = 3 rows,
// and none give 4 / 5 = 0.
int LayerDexPage::numberOfCellsInTableView(TableView*) {
  return (static_cast<int>(_entries.size()) + columns - 1) / columns;
}

Size LayerDexPage::tableCellSizeForIndex(TableView*, int) {
  return rowSize;
}

TableViewCell* LayerDexPage::tableCellAtIndex(TableView* table, int row) {
  TableViewCell* cell = table->takeEmptyCell();
  auto* menu = ui::addMenu(cell, {sideRoom, 0});
  for (int column = 0; column < columns && row * columns + column < std::ssize(_entries); ++column) {
    const int number = _entries[row * columns + column];
    Node* entry = createEntry(number);
    // The place comes from the column and not from the buttons added so far, so a skipped entry
    // leaves a gap and the others stay put.
    if (!entry) continue;
    if (number == _selected)
      ui::put(entry, Sprite::create("Assets/ui/tamrindex/book_btn_on.png"), ui::middle(entry));
    auto* button =
        TovNode::TovMenuItemSprite::create(entry, nullptr, [this, number](Ref*) { onClickEntry(number); });
    button->setName("ENTRY_" + std::to_string(number));
    ui::put(menu, button, {columnWidth * column, rowSize.height / 2}, {0, 0.5f});
  }
  return cell;
}
