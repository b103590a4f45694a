/*
 * Shows the chance of each relic grade for one pair of core type and craft level. That pair is the
 * state from which the tabs, the text and the table are drawn: tabs and level buttons work out a
 * new pair and hand it to showRates, which stores it and redraws all three. The table's callbacks
 * look the row up again by the stored pair, so the rows must be loaded and the pair set before the
 * table reloads.
 */
#include "game/relics/craft/PopupAdventureRelicCraftRateInfo.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/InfoDrawRate.h"
#include "game/core/tables/TableManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/RelicViews.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"

namespace {

constexpr float tabHeight = 90, infoHeight = 350, lineHeight = 70;

// Gives the highest level among the listed cores, so levels 3, 7 and 5 give 7. An empty list gives
// 0.
int bestCraftLevel() {
  int best = 0;
  for (const InfoAdventureCore* core : AdventureRelicManager::getInstance()->getListInfoCore())
    best = std::max(best, core->getCurrentLv());
  return best;
}

}  // namespace

PopupAdventureRelicCraftRateInfo::PopupAdventureRelicCraftRateInfo() = default;
PopupAdventureRelicCraftRateInfo::~PopupAdventureRelicCraftRateInfo() = default;

bool PopupAdventureRelicCraftRateInfo::init() {
  if (!initFrame({672, 900}, ui::text("t_ui_raidshop_spiritbox_drawrate_pop_title"))) return false;
  loadData();
  const float inner = _frame->width() - 10;
  // The parts are stacked downwards from the title strip: tabs, text, then the table. In a frame
  // 900 high the table's top lies at 900 - 90 - 350 = 460, less the title strip.
  const float tableTop = _frame->height() - titleStripHeight - tabHeight - infoHeight;
  _tabs = ui::put(_frame, ui::group({inner, tabHeight}), {5, tableTop + infoHeight});
  _info = ui::put(_frame, ui::group({inner, infoHeight}), {5, tableTop});
  _table = relicViews::addTable(_frame, this, {inner, tableTop - 20}, {_frame->width() / 2, tableTop});
  showRates(cores::firstArea, bestCraftLevel());
  return true;
}

// --- The table's rows ---------------------------------------------------------------------------

void PopupAdventureRelicCraftRateInfo::loadData() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::ADVT_RELIC_RATE);
  // Without the table _rates stays empty, so each lookup gives null and the list has no lines.
  if (!rows) return;
  for (const Json& row : *rows) _rates.push(InfoDrawRate::ofRow(row, "lv"));
}

// Searches from the front, so the first row wins if two share a type and a level.
const InfoDrawRate* PopupAdventureRelicCraftRateInfo::getInfoRate(int type, int level) const {
  for (const InfoDrawRate* rate : _rates) {
    if (rate->getType() == type && rate->getLevel() == level) return rate;
  }
  return nullptr;
}

// Looks at the rows of all types together, and gives 0 when there are none.
int PopupAdventureRelicCraftRateInfo::getAreaCoreMaxLv() const {
  int highest = 0;
  for (const InfoDrawRate* rate : _rates) highest = std::max(highest, rate->getLevel());
  return highest;
}

// --- Choosing one -------------------------------------------------------------------------------

void PopupAdventureRelicCraftRateInfo::showRates(int type, int level) {
  // The pair is stored first because uiTab, uiAreaCore and the table's callbacks read the fields,
  // not the arguments.
  _type = type;
  _level = level;
  uiTab();
  _info->removeAll();
  type == cores::mystic ? uiCashCore() : uiAreaCore();
  _table->reload();
}

void PopupAdventureRelicCraftRateInfo::onClickTab(int type) {
  // The mystic core is shown at level 1. A tap on the areas' tab never goes below the player's
  // best level: with a best of 7, coming back from the mystic tab gives max(1, 7) = 7, while a
  // chosen 12 stays 12 if that tab is tapped again.
  showRates(type, type == cores::mystic ? 1 : std::max(_level, bestCraftLevel()));
}

void PopupAdventureRelicCraftRateInfo::onClickLevel(int step) {
  // Moves one level and stops at both ends. If the highest is 20, a step up from 20 gives min(21,
  // 20) = 20, and a step down from 1 gives max(0, 1) = 1.
  showRates(_type, step > 0 ? std::min(_level + 1, getAreaCoreMaxLv()) : std::max(_level - 1, 1));
}

void PopupAdventureRelicCraftRateInfo::uiTab() {
  _tabs->removeAll();
  auto* menu = ui::addMenu(_tabs);
  // Two tabs share the width. In a group 662 wide each takes 321, from 5 to 326 and from 336 to
  // 657, with a gap of 10 between them.
  const Size size(_tabs->width() / 2 - 10, tabHeight - 10);
  const auto add = [&](int type, const char* captionKey, float left) {
    // The handler copies type, since it runs long after this call and its references have ended.
    auto* tab = relicViews::tab(size, type == _type, [this, type] { onClickTab(type); });
    tab->setName("RATES_OF_" + std::to_string(type));
    ui::put(menu, tab, {left, 0}, {0, 0});
    const ui::Look look{
        .size = 25, .color = type == _type ? Rgb::white : ui::dimText, .box = {size.width - 10, 60}};
    ui::put(tab, ui::label(ui::text(captionKey), look), ui::middle(tab));
  };
  add(cores::firstArea, "t_ui_currency_core_0", 5);
  add(cores::mystic, "t_ui_currency_core_5", _tabs->width() / 2 + 5);
}

void PopupAdventureRelicCraftRateInfo::uiCashCore() {
  const ui::Look look{.size = 26, .box = {_info->width() - 50, infoHeight - 10}};
  ui::put(_info, ui::label(ui::text("t_ui_advt_relic_crafting_info_msg_1"), look), ui::middle(_info));
}

void PopupAdventureRelicCraftRateInfo::uiAreaCore() {
  const Vec2 place(_info->width() / 2, 40);
  ui::put(_info,
          ui::label(ui::text("t_ui_advt_relic_crafting_info_msg"),
                    {.size = 26, .box = {_info->width() - 50, 250}}),
          {place.x, infoHeight - 15}, {0.5f, 1});
  Node* plate = ui::put(_info, NineSlice::create("Assets/ui_common/box_02.png", {}, {340, 58}), place);
  ui::put(plate, ui::label(ui::text("t_ui_advt_relic_crafting_info_title", _level), {.size = 26}),
          ui::middle(plate));

  // The menu sits on the plate's middle, so the buttons' places count from there. The step also
  // gives the side: with a plate 340 wide and a button of 50, PLUS lands at 170 + 15 + 25 = 210
  // and MINUS at -210.
  auto* menu = ui::addMenu(_info, place);
  const auto add = [&](const char* name, const char* picture, int step) {
    auto* button = ui::button(picture, [this, step](Ref*) { onClickLevel(step); });
    button->setName(name);
    // Takes touches over twice the picture's width and height, as the arrows are small beside the
    // plate.
    button->setTouchRect(button->contentSize() * 2);
    ui::put(menu, button, {step * (plate->width() / 2 + 15 + button->width() / 2), 0});
  };
  add("PLUS", "Assets/ui_common/btn_quantity_up.png", 1);
  add("MINUS", "Assets/ui_common/btn_quantity_down.png", -1);
}

// --- A line for each grade ----------------------------------------------------------------------

int PopupAdventureRelicCraftRateInfo::numberOfCellsInTableView(TableView*) {
  // A pair without a row gives no lines. This is what allows tableCellAtIndex to use the same
  // lookup without a check.
  const InfoDrawRate* shown = getInfoRate(_type, _level);
  return shown ? static_cast<int>(shown->getListRate().size()) : 0;
}

Size PopupAdventureRelicCraftRateInfo::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), lineHeight};
}

TableViewCell* PopupAdventureRelicCraftRateInfo::tableCellAtIndex(TableView* table, int index) {
  constexpr float starStep = 40;
  constexpr int mostStars = 9;
  TableViewCell* cell = table->takeEmptyCell();
  // The rate is kept in hundredths of a percent: 1250 is shown as 12.500%.
  const auto [grade, hundredths] = getInfoRate(_type, _level)->getListRate()[index];
  Node* starBox = NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {388, 50});
  ui::put(cell, starBox, {25, lineHeight / 2}, {0, 0.5f});
  const int stars = std::min(grade, mostStars);
  for (int star = 0; star < stars; ++star) {
    // Spreads the stars evenly about the box's middle. Four stars get the offsets -60, -20, 20 and
    // 60; dividing by 2.f keeps the half step that an even number needs.
    ui::put(starBox, ui::pixelArt("Assets/ui_common/icon_star1_2.png", 1.3f),
            {starBox->width() / 2 + (star - (stars - 1) / 2.f) * starStep, starBox->height() / 2});
  }
  Node* rateBox = NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {214, 50});
  // Both boxes are children of the cell, so the right edge of the first can place the second: 25 +
  // 388 + 10 = 423.
  ui::put(cell, rateBox, {starBox->boundingBox().right() + 10, lineHeight / 2}, {0, 0.5f});
  ui::put(rateBox, ui::label(TovUtils::format("%.3f%%", hundredths * 0.01), {.size = 26, .color = ui::gold}),
          ui::middle(rateBox));
  return cell;
}
