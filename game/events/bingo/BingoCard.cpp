/*
 * Draws the bingo card from the blocks that EventBingoManager holds. init sets the cells, puts the
 * line rewards along the lower and right edges, and strikes through the lines whose reward is
 * possible. placeOf turns columns, rows and positions into coordinates for all of them. Clicks on
 * a reward go out through onLine with the number of the line, and highlight marks a cell for a few
 * seconds.
 */
#include "game/events/bingo/BingoCard.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/events/bingo/BingoLines.h"
#include "game/events/bingo/EventBingoManager.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"

using bingo::side;

namespace {

constexpr float pitch = 120;
// The strikes lie on the cells, and the cells' prizes on the strikes.
enum Depth { CELLS, STRIKES, PRIZES, HIGHLIGHT };

Node* blink() {
  return pulse(Sprite::create("Assets/ui/event/bingo_blocks_3_1.png"), 0.5f);
}

}  // namespace

bool BingoCard::init(Size size, const OnLine& onLine) {
  if (!Node::init()) return false;
  setContentSize(size);
  const EventBingoManager* manager = EventBingoManager::getInstance();
  for (const InfoBingoBlock* block : manager->getListBoardBlock()) uiCell(*block);

  auto* menu = ui::addMenu(this);
  for (const InfoBingoBlock* line : manager->getListLineRewardBlock()) {
    const int index = line->getIdx() - 1;
    // The last reward is left for the rising diagonal below. The loop stops here instead of
    // skipping, so the list must be sorted by index.
    if (index >= bingo::lineCount - 1) break;
    // The first rewards fill the row under the cells, the next ones the column to their right.
    // Index 2 * side lands in the lower right corner, where that row and column meet.
    uiLineReward(menu, *line, index < side ? placeOf(index, side) : placeOf(side, index - side), onLine);
  }
  // Row -1 lies one step above the first row, so this reward sits over the right column.
  if (const InfoBingoBlock* rising = manager->getLineRewardBlock(bingo::risingDiagonal))
    uiLineReward(menu, *rising, placeOf(side, -1), onLine);

  for (int line = bingo::firstColumn; bingo::isLine(line); ++line) {
    if (manager->isRewardPossible(line)) uiBingoLine(line);
  }
  return true;
}

// Rows count down from the top: column 0, row 0 has its middle at x 70 and 60 below the upper
// edge. Values outside the grid are allowed and give the places of the line rewards.
Vec2 BingoCard::placeOf(int column, int row) const {
  return {70 + pitch * column, height() - pitch / 2 - pitch * row};
}

// Positions count from 1, row by row, so position side + 1 is the first cell of the second row.
Vec2 BingoCard::placeOf(int position) const {
  return placeOf((position - 1) % side, (position - 1) / side);
}

void BingoCard::uiCell(const InfoBingoBlock& block) {
  const int position = block.getIdx();
  const char* picture = !block.isReward() ? "Assets/ui/event/bingo_blocks_1_1.png"
                        : position % 2    ? "Assets/ui/event/bingo_blocks_1_2.png"
                                          : "Assets/ui/event/bingo_blocks_1_3.png";
  Node* cell = ui::put(this, Sprite::create(picture), placeOf(position));
  cell->setTag(position);

  // A prize takes the lower part of its cell.
  const InfoItems* prize = block.getItem();
  const ui::Look look{.size = 50, .box = {cell->width() - 10, 0}, .wraps = false};
  // The number moves up by 18 to make room for a prize, and is centred without one.
  Node* number = ui::put(cell, ui::label(std::to_string(block.getNum()), look),
                         ui::middle(cell) + Vec2(0, prize ? 18 : 0));
  if (block.isReward()) number->setOpacity(30);
  if (!prize) return;
  // The prize is a child of the card and not of its cell. Inside the cell it would share the
  // cell's depth and lie under the strikes.
  ui::put(this, ui::amount(prize->getPath(), prize->getCountText(), {.iconSide = 44, .maxWidth = pitch - 20}),
          placeOf(position) - Vec2(0, 28))
      ->setZ(PRIZES);
}

void BingoCard::uiBingoLine(int line) {
  // The comparisons rely on the order of the line numbers: columns first, then rows, then the two
  // diagonals.
  const bool isDiagonal = line >= bingo::fallingDiagonal, isColumn = line < bingo::firstRow;
  NineSlice* strike = NineSlice::create(isDiagonal ? "Assets/ui/event/bingo_line_1_3.png"
                                        : isColumn ? "Assets/ui/event/bingo_line_1_2.png"
                                                   : "Assets/ui/event/bingo_line_1_1.png");
  // A diagonal is longer than a row or a column, so its picture is stretched by 230 before it is
  // turned.
  if (isDiagonal) strike->setContentSize(strike->contentSize() + Size(0, 230));
  strike->setRotation(isColumn ? 0 : !isDiagonal ? 90 : line == bingo::fallingDiagonal ? 135 : 45);
  strike->setName("BINGO_STRIKE_" + std::to_string(line));
  // The strike is centred on the middle cell of its line, so it reaches equally far both ways.
  ui::put(this, strike, placeOf(bingo::positionsOf(line)[side / 2]), {0.5f, 0.5f})->setZ(STRIKES);
}

void BingoCard::uiLineReward(Node* menu, const InfoBingoBlock& block, Vec2 place, const OnLine& onLine) {
  // For a line reward, getNum is the line and the caller takes the place from getIdx. For a cell,
  // getIdx is the position and getNum the number printed on it.
  const int line = block.getNum();
  // The button keeps a copy of onLine, because the reference may not outlive init.
  auto* button = ui::button(
      block.isReward() ? "Assets/ui/event/bingo_blocks_2_2.png" : "Assets/ui/event/bingo_blocks_2_1.png",
      [onLine, line](Ref*) { onLine(line); });
  button->setName("BINGO_LINE_" + std::to_string(line));
  button->setEnabled(EventBingoManager::getInstance()->isLineClaimable(line));
  ui::put(menu, button, place);
  const Vec2 middle = ui::middle(button), iconPlace = middle + Vec2(0, 12);
  if (const InfoItems* item = block.getItem()) {
    ui::put(button, ui::itemIcon(item, 66), iconPlace);
    ui::put(button, ui::label(item->getCountText(), {.font = fonts::number}), middle - Vec2(0, 34));
  }
  if (block.isReward()) ui::put(button, ui::pixelArt("Assets/icon/icon_check_01.png", 2), iconPlace);
  if (EventBingoManager::getInstance()->isLineClaimable(line)) ui::put(button, blink(), middle);
}

// Marks the first cell with this number and stops; a number that isn't on the card does nothing.
// The mark removes itself after five seconds, so the caller has nothing to clear.
void BingoCard::highlight(int number) {
  constexpr float seconds = 5;
  for (const InfoBingoBlock* block : EventBingoManager::getInstance()->getListBoardBlock()) {
    if (block->getNum() != number) continue;
    Node* mark = ui::put(this, blink(), placeOf(block->getIdx()));
    mark->setName("BINGO_HIGHLIGHT");
    mark->setZ(HIGHLIGHT);
    mark->run(action::sequence(action::wait(seconds), action::removeSelf()));
    return;
  }
}
