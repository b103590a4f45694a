/*
 * Shows the chances of a summon for one summoning level, which the arrows change, and below them
 * how a grade's chance is split among its spirits. The rates are read from the table once, in
 * init(). After that _level is the one state that changes: the plate at the top prints it, and the
 * table view asks this class for its lines, which are looked up by that level. A change of level
 * therefore needs both the top rebuilt and the table reloaded.
 */
#include "game/spirits/summon/PopupSpiritSummonDrawInfo.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/core/tables/InfoDrawRate.h"
#include "game/core/tables/Records.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/summon/SummonOdds.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/trade/Stepper.h"

using namespace spiritViews;

namespace {

// The bars and the lines of the table share this width, so their edges meet in one column.
constexpr float barWidth = 616, barHeight = 44, lineHeight = 70;

Node* bar(const char* picture, Size size, const std::string& text, Rgb color = Rgb::white) {
  Node* plate = NineSlice::create(picture, {}, size);
  ui::put(plate, ui::label(text, {.size = 26, .color = color}), ui::middle(plate));
  return plate;
}

}  // namespace

PopupSpiritSummonDrawInfo::PopupSpiritSummonDrawInfo() = default;
PopupSpiritSummonDrawInfo::~PopupSpiritSummonDrawInfo() = default;

// The level and the rates must be there before uiMiddle() creates the table view, which takes its
// lines from them. The popup opens at the player's own level.
bool PopupSpiritSummonDrawInfo::init() {
  if (!initFrame({672, 1034}, "t_ui_raidshop_spiritbox_drawrate_pop_title")) return false;
  _level = WeaponSpiritManager::getInstance()->getCurrentMileageLv();
  loadData();
  _top = addArea(230);
  uiTop();
  uiMiddle();
  uiBottom();
  return true;
}

// Only rows of type 0 are kept. Without the table the list stays empty, and the popup then shows
// no lines.
void PopupSpiritSummonDrawInfo::loadData() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::NEW_RAID_DRAW_RATE);
  if (!rows) return;
  for (const Json& row : *rows) {
    if (row["type"].toInt() == 0) _rates.push(InfoDrawRate::ofRow(row, "idx"));
  }
}

// The search goes by the level stored in the record and not by its place in the list.
const InfoDrawRate* PopupSpiritSummonDrawInfo::getInfoRate(int level) const {
  return records::find(_rates, &InfoDrawRate::getLevel, level);
}

// --- Choosing a level ---------------------------------------------------------------------------

void PopupSpiritSummonDrawInfo::uiTop() {
  _top->removeAll();
  const Vec2 place(_top->width() / 2, 59);
  ui::put(
      _top,
      ui::label(ui::text("t_ui_raidshop_spiritbox_drawrate_pop_msg"), {.size = 26, .box = {barWidth, 90}}),
      {place.x, _top->height() - 25}, {0.5f, 1});
  const std::string level = ui::text("t_ui_spirit_draw_lv_1") + " " + std::to_string(_level);
  Node* plate = ui::put(_top, bar("Assets/ui_common/box_02.png", {340, 58}, level), place);
  // The arrows stand 41 beyond the plate's edges: with a plate 340 wide, that is 211 from its
  // middle.
  addArrows(_top, place, plate->width() / 2 + 41, [this](bool isUp) { onClickLevel(isUp); });
}

void PopupSpiritSummonDrawInfo::onClickLevel(bool isUp) {
  // The level stays between 1 and the number of rates, which relies on the levels running from 1
  // without gaps. With 10 rates, up at 10 stays at 10, and down at 1 stays at 1.
  _level = isUp ? std::min(_level + 1, static_cast<int>(_rates.size())) : std::max(_level - 1, 1);
  uiTop();
  _table->reload();
}

// --- A line for each grade ----------------------------------------------------------------------

void PopupSpiritSummonDrawInfo::uiMiddle() {
  Node* area = addArea(570);
  // This is the player's own level, which stays the same while the arrows change the one shown
  // above.
  const std::string own = ui::text("t_ui_spirit_draw_lv_2") + " " +
                          std::to_string(WeaponSpiritManager::getInstance()->getCurrentMileageLv());
  ui::put(area, bar("Assets/ui_common/base_box_1_6.png", {barWidth, barHeight}, own, ui::yellow),
          {area->width() / 2, area->height()}, {0.5f, 1});
  // The 50 left free hold the bar of 44 above the table and a gap of 6.
  const Size size(area->width(), area->height() - 50);
  _table = ui::put(area, TableView::create(this, size, ScrollDirection::vertical, true), {});
}

// A level without a record gives 0 lines, which is what lets tableCellAtIndex use the record
// without a check.
int PopupSpiritSummonDrawInfo::numberOfCellsInTableView(TableView*) {
  const InfoDrawRate* shown = getInfoRate(_level);
  return shown ? static_cast<int>(shown->getListRate().size()) : 0;
}

Size PopupSpiritSummonDrawInfo::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), lineHeight};
}

TableViewCell* PopupSpiritSummonDrawInfo::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  // The rate is in thousandths of a percent: 12345 is shown as 12.345%.
  const auto [grade, thousandths] = getInfoRate(_level)->getListRate()[index];
  // The margin centres a line of barWidth. The name takes 392 from the left and the chance 214
  // from the right, which leaves 10 between them.
  const float margin = (table->width() - barWidth) / 2;
  Node* name = ui::put(cell, NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {392, 50}),
                       {margin, lineHeight / 2}, {0, 0.5f});
  putLeft(name, gradeName(grade), {20, name->height() / 2}, {.size = 26});
  ui::put(
      cell,
      bar("Assets/ui_common/base_box_1_9.png", {214, 50}, TovUtils::format("%.3f%%", thousandths * 0.001)),
      {margin + barWidth, lineHeight / 2}, {1, 0.5f});
  return cell;
}

// How a grade's chance is shared among its spirits, whose tiers count down to the rarest.
void PopupSpiritSummonDrawInfo::uiBottom() {
  // The number of columns follows the array, so another share adds a column without a change here.
  constexpr int tiers = std::size(spirits::sharesInGrade);
  Node* area = addLastArea();
  const auto addBar = [area](const char* picture, float top) {
    return ui::put(area, NineSlice::create(picture, {}, {barWidth, barHeight}), {area->width() / 2, top},
                   {0.5f, 1});
  };
  ui::put(area, ui::label(ui::text("t_ui_spirit_draw_shares"), {.size = 22, .color = ui::dimText}),
          {area->width() / 2, area->height() - 10});
  Node* names = addBar("Assets/ui_common/base_box_1_2.png", area->height() - 35);
  // It starts one barHeight below the names, so the two bars touch and read as a table.
  Node* shares = addBar("Assets/ui_common/base_box_1_3.png", area->height() - 35 - barHeight);
  for (int column = 0; column < tiers; ++column) {
    // This is the middle of the column: with four columns of 154 the places are 77, 231, 385 and
    // 539.
    const Vec2 place((static_cast<float>(column) + 0.5f) * barWidth / tiers, barHeight / 2);
    // The numbers fall as the columns go right: 4, 3, 2 and 1 stand above 40%, 30%, 20% and 10%.
    ui::put(names, ui::label(ui::text("t_ui_equip_msg_5", tiers - column)), place);
    ui::put(shares, ui::label(std::to_string(spirits::sharesInGrade[column]) + "%"), place);
  }
}
