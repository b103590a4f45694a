/*
 * Shows the chance of each ability grade and a table with what each ability gives at each grade.
 * init() stacks three areas in the frame: the switch and a note at the bottom, the table above
 * them, and the chances with the column heads on top. Heads and rows both walk the grades held by
 * AdventureManager in the same order, which is what ties a column to its head. One flag,
 * _showsMaximum, chooses the upper or lower end of the ranges, and a press of the switch flips it
 * and redraws the three areas.
 */
#include "game/adventure/parties/PopupAdventurePartyAbilityDrawInfo.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/parties/PartyHints.h"
#include "game/adventure/parties/SlotViews.h"
#include "game/core/TovUtils.h"
#include "game/ui/Ui.h"

namespace {

constexpr float layerWidth = 740, topHeight = 250, bottomHeight = 200, rowHeight = 47, tableLeft = 7;

const Vector<InfoAdventurePartyAbilityGradeRate*>& grades() {
  return AdventureManager::getInstance()->getListPartyAbilityGradeRate();
}

// Adds a cell of the table at `x`, which moves on to its right edge.
void addCell(Node* row, float& x, Node* cell, const std::string& text, ui::Look look) {
  // Cells are anchored at their lower left corner, so x is the left edge going in and the next
  // cell's left edge coming out. The first head starts at 7 and is 266 wide, so the second starts
  // at 273.
  ui::put(row, cell, {x, 0}, {0, 0});
  x += cell->width();
  // The text box follows the cell's size and overwrites any box the caller has set in the look.
  look.box = {cell->width() - 12, cell->height() - 2};
  ui::put(cell, ui::label(text, look), ui::middle(cell));
}

}  // namespace

PopupAdventurePartyAbilityDrawInfo::PopupAdventurePartyAbilityDrawInfo() = default;
PopupAdventurePartyAbilityDrawInfo::~PopupAdventurePartyAbilityDrawInfo() = default;

bool PopupAdventurePartyAbilityDrawInfo::init() {
  if (!initFrame({750, 1010}, ui::text("t_ui_advt_party_ability_info_title_1"))) return false;
  // Fetched before the table is made, since the table gets its row count and its rows from this
  // list.
  _abilities = AdventureManager::getInstance()->getListPartyAbilityOriginal();

  // The top area ends right under the title strip. The list fills what is left between tableTop
  // and the bottom area, so a change of topHeight or bottomHeight resizes the list and nothing
  // else.
  const float tableTop = _frame->height() - titleStripHeight - topHeight;
  _top = ui::put(_frame, ui::group({layerWidth, topHeight}), {5, tableTop});
  Node* list = ui::put(_frame, ui::group({layerWidth, tableTop - bottomHeight}), {5, bottomHeight});
  _bottom = ui::put(_frame, ui::group({layerWidth, bottomHeight}), {5, 0});
  uiTop();
  _table = slot::addTable(list, this, {layerWidth, list->height() - 5});
  uiBottom();
  return true;
}

void PopupAdventurePartyAbilityDrawInfo::uiTop() {
  _top->removeAll();
  ui::put(_top, ui::label(ui::text("t_ui_raidshop_spiritbox_drawrate_pop_title")),
          {layerWidth / 2, topHeight - 14}, {0.5f, 1});
  uiChances();
  uiColumnHeads();
}

void PopupAdventurePartyAbilityDrawInfo::uiChances() {
  constexpr int allBoxes = 506;
  // The weights of all grades make 1000.
  constexpr double percentOfWeight = 0.1;
  // Without grades there is nothing to draw, and the width below would be divided by zero.
  if (grades().empty()) return;
  const int count = static_cast<int>(grades().size());
  // The division drops the remainder, so the row is centred by its real width. Four grades give
  // boxes of 126, a row of 504 and a start at x = 118.
  const Size size(allBoxes / count, 82);
  float x = (layerWidth - size.width * count) / 2;
  for (const InfoAdventurePartyAbilityGradeRate* grade : grades()) {
    // A weight of 35 shows as 3.5%.
    const std::string chance = TovUtils::format("%.1f%%", grade->getRate() * percentOfWeight);
    Node* box =
        ui::put(_top, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, size), {x, 105}, {0, 0});
    x += size.width;
    const ui::Look look{.color = grade->getColor(), .box = {size.width - 14, 38}, .wraps = false};
    ui::put(box, ui::label(guild::gradeName(grade->getGrade()), look), ui::middle(box) + Vec2(0, 17));
    ui::put(box, ui::label(chance, look), ui::middle(box) - Vec2(0, 17));
  }
}

void PopupAdventurePartyAbilityDrawInfo::uiColumnHeads() {
  constexpr const char* shades[] = {"Assets/ui/adventure/adventure_table_bg1_1.png",
                                    "Assets/ui/adventure/adventure_table_bg1_2.png"};
  float x = tableLeft;
  addCell(_top, x, NineSlice::create(shades[0], {}, {266, 74}),
          ui::text("t_ui_advt_party_avility_info_1", _showsMaximum ? "MAX" : "MIN"), {});
  int column = 0;
  for (const InfoAdventurePartyAbilityGradeRate* grade : grades()) {
    // The name column has used shade 0, so the increment comes first and the grades start with
    // shade 1, then alternate.
    addCell(_top, x, Sprite::create(shades[++column % 2]), guild::gradeName(grade->getGrade()),
            {.color = grade->getColor(), .wraps = false});
  }
}

int PopupAdventurePartyAbilityDrawInfo::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_abilities.size());
}

Size PopupAdventurePartyAbilityDrawInfo::tableCellSizeForIndex(TableView*, int) {
  return {layerWidth, rowHeight};
}

TableViewCell* PopupAdventurePartyAbilityDrawInfo::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* row = table->takeEmptyCell();
  const InfoAdventurePartyAbilityOrigin& ability = *_abilities[index];
  // Starts at the same x as the heads, so that the columns begin on one line.
  float x = tableLeft;
  addCell(row, x,
          Sprite::create(index % 2 == 0 ? "Assets/ui/adventure/adventure_table_bg1_3.png"
                                        : "Assets/ui/adventure/adventure_table_bg1_4.png"),
          guild::effectName(ability.getType()), {.size = 20, .horizontal = Align::start});
  for (const InfoAdventurePartyAbilityGradeRate* grade : grades()) {
    std::string text;
    // An ability may have no range at a grade. Its cell is still added, with empty text, so that
    // the later grades stay in their columns.
    if (const InfoAdventurePartyAbilityEffect* range = ability.getInfoEffect(grade->getGrade())) {
      text = AdventureManager::getPropertyEffectText(
          ability.getType(), _showsMaximum ? range->getEffectMax() : range->getEffectMin());
    }
    addCell(row, x, Sprite::create("Assets/ui/adventure/adventure_table_bg1_5.png"), text,
            {.size = 22, .color = grade->getColor(), .wraps = false});
  }
  return row;
}

void PopupAdventurePartyAbilityDrawInfo::uiBottom() {
  _bottom->removeAll();
  Button* button = slot::button(_showsMaximum ? "Assets/ui/adventure/adventure_table__btn1_2.png"
                                              : "Assets/ui/adventure/adventure_table__btn1_1.png",
                                [this] { onClickSwitching(); });
  button->setName("SWITCH");
  ui::put(_bottom, button, {layerWidth - 10, bottomHeight - 10}, {1, 1});
  const ui::Look look{
      .size = 20, .box = {layerWidth - 40, 110}, .horizontal = Align::start, .vertical = Align::start};
  ui::put(_bottom, ui::label(ui::text("t_ui_advt_party_ability_info_mag_1"), look), {20, 128}, {0, 1});
}

void PopupAdventurePartyAbilityDrawInfo::onClickSwitching() {
  // The flag flips first, because the heads, the rows and the switch's picture read it while they
  // are redrawn.
  _showsMaximum = !_showsMaximum;
  uiTop();
  _table->reloadInPlace();
  uiBottom();
}
