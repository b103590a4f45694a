/*
 * Lays out prizes in table rows and uncovers them with growing delays. The table asks for a row
 * when it needs one, and uiPrize gets each prize of that row from _build and decides whether it
 * starts hidden. In a long list the prize that ends a row far enough down also scrolls the table
 * to its end. Once the last row has been built, _isAllRevealed makes later rows appear at once.
 */
#include "game/ui/lists/UIRevealGrid.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

namespace {

constexpr float rowHeight = 130, boxStep = 125;
constexpr int columns = 5, rowsInView = 6;

Node* glowOf(UIRevealGrid::Shine shine) {
  Sprite* glow =
      Sprite::create(shine == UIRevealGrid::Shine::SPARKLE ? "Assets/ui_common/box_item_fx1_2.png"
                                                           : "Assets/ui_common/box_item_fx1_1.png");
  glow->setName("GLOW");
  ui::fit(glow, 190);
  glow->run(action::forever(action::rotateBy(2, 360)));
  return glow;
}

Node* sparkle() {
  Sprite* sprite = ui::pixelArt("Assets/ui_common/box_item_82_2_1.png", 2);
  sprite->run(action::forever(ui::play("Assets/ui_common/box_item_82_2_%d.png", 7)));
  return sprite;
}

}  // namespace

bool UIRevealGrid::init(Size size, int count, Build build) {
  if (!Node::init()) return false;
  setContentSize(size);
  _count = count;
  _build = std::move(build);
  add(TableView::create(this, size, ScrollDirection::vertical, true));
  return true;
}

int UIRevealGrid::numberOfCellsInTableView(TableView*) {
  // Rounds up, so a last row that isn't full counts too: 12 prizes give 16 / 5 = 3 rows, and no
  // prizes give none.
  return (_count + columns - 1) / columns;
}

Size UIRevealGrid::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), rowHeight};
}

TableViewCell* UIRevealGrid::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  const int end = std::min((index + 1) * columns, _count);
  for (int position = index * columns; position < end; ++position) uiPrize(table, cell, position);
  // Set only after the row's own prizes are built; otherwise a short list would show its last row
  // without uncovering it.
  if (end == _count) _isAllRevealed = true;
  return cell;
}

void UIRevealGrid::uiPrize(TableView* table, Node* cell, int position) {
  using namespace action;
  const int row = position / columns, column = position % columns;
  // Column 2 stands in the middle of the table, and columns 0 to 4 lie at -250, -125, 0, 125 and
  // 250 from there.
  const Vec2 place(table->width() / 2 + (column - columns / 2) * boxStep, rowHeight / 2);
  const Prize prize = _build(position);
  Node* box = ui::put(cell, prize.box, place);
  // Keeps the box in front of the glow, which is added to the same cell later.
  box->setZ(1);
  if (prize.shine == Shine::SPARKLE) ui::put(box, sparkle(), ui::middle(box));
  Node* glow = prize.shine == Shine::NONE ? nullptr : ui::put(cell, glowOf(prize.shine), place);
  // What rolls by has no time to be uncovered.
  if (_isAllRevealed || row > rowsInView) return;

  // Column 4 of a row starts 0.08 seconds after column 0, and the next row after 0.1, so the
  // prizes appear in reading order.
  const float delay = row * 0.1f + column * 0.02f;
  for (Node* hidden : {box, glow}) {
    if (!hidden) continue;
    hidden->setVisible(false);
    hidden->run(sequence(wait(delay), action::show()));
  }
  // The cover is a child of the box and stays unseen until the box shows. Both wait equally long,
  // and then the cover fades and bares the prize.
  ui::put(box, NineSlice::create("Assets/ui_common/box_item_82_1.png", {}, box->contentSize()),
          ui::middle(box))
      ->run(sequence(wait(delay), fadeOut(0.2f)));

  const bool endsRow = column == columns - 1 || position + 1 == _count;
  // Only the last prize of a row may scroll, and only from position 29 on: 30 prizes scroll when
  // the sixth row is uncovered, 28 never do.
  if (!endsRow || position + 1 < rowsInView * columns) return;
  box->run(sequence(wait(delay), call([table] { table->setOffset(table->highestOffset(), true); })));
}
