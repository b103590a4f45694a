// What the limited draw's popup looks like.

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/seasonal/LevelProgress.h"
#include "game/seasonal/draw/DrawViews.h"
#include "game/seasonal/draw/PopupEventDrawLimit.h"
#include "game/seasonal/draw/PopupEventDrawLimitInfo.h"
#include "game/ui/AreaStack.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Refresher.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

using drawViews::areaWidth;

namespace {

// Heights of the banner, the bonus track and the coin strip. The strip is the lower part of the
// bonus area, so it takes 132 of the 245 and is not added to them.
constexpr float topHeight = 432, bonusHeight = 245, stripHeight = 132;
constexpr float middle = areaWidth / 2;
// Where the bonus track's bar and its reward have their middles.
constexpr float barY = stripHeight + 34, rewardY = stripHeight + 56;

// Used for the bonus reward as well as for the prizes in the grid, so both write their counts
// alike.
CText* countLabel(const InfoItems& item) {
  return ui::outlinedLabel(SafeFormat::fill("x %s", item.getCountText()), {.size = 20});
}

}  // namespace

// Builds the fixed views from top to bottom; the box gets the height that the other two areas
// leave. The bonus area has to be stored before uiDrawBonus runs, as that starts by emptying it.
// Times and prizes are filled in by drawAll.
void PopupEventDrawLimit::initUi() {
  _frame->setContentSize(drawViews::frameSize);
  addTitle(ui::text("t_ui_token_title"));
  addCloseButton();
  ui::AreaStack areas(_frame, areaWidth);
  uiTop(areas.add(topHeight));
  _bonusArea = areas.add(bonusHeight);
  uiDrawBonus();
  uiItems(areas.addRest(25));
}

// Brings all views up to date with the managers. It needs initUi to have run, since it writes to
// the labels and the table made there. Prizes without a limit are dropped before drawItems reloads
// the table, so row counts and cells are based on the same filtered list.
void PopupEventDrawLimit::drawAll() {
  _limitedItems = EventDrawLimitManager::getInstance()->getListItems();
  std::erase_if(_limitedItems, [](const auto& item) { return !item.isLimited(); });
  drawTop();
  uiDrawBonus();
  drawItems();
}

// --- The banner ---------------------------------------------------------------------------------

void PopupEventDrawLimit::uiTop(Node* area) {
  ui::put(area, ui::pixelArt("Assets/ui/event/token_christmas_bg_1_1.png", 4), ui::middle(area));
  Sprite* plate = ui::put(area, Sprite::create("Assets/ui_common/base_text_1_4.png"),
                          {middle, topHeight - 10}, {0.5f, 1});
  // The label starts out empty; drawTop gives it its text.
  _eventTime =
      ui::put(plate, ui::label("", {.box = {plate->width() * 0.95f, plate->height()}}), ui::middle(plate));
  ui::put(area, ui::label(ui::text("t_ui_token_text_upper_2"), {.box = {areaWidth * 0.95f, 92}}), {middle, 0},
          {0.5f, 0});
}

void PopupEventDrawLimit::drawTop() {
  // The event is looked up anew on each run instead of being captured, so the text goes blank once
  // there is no activated event, and no old pointer is used.
  addRefresher(_eventTime, 1, [this] {
    const InfoActivatedEvent* event = EventManager::getInstance()->getActivatedEvent(timedEvent::limitedDraw);
    if (!event) return _eventTime->setString("");
    const ui::TimeLeft left(event->getEventEnd() - UtilsDate::getTime());
    _eventTime->setString(ui::text("t_ui_token_text_eventtime", left.days, left.hours, left.minutes));
  });
}

// --- The bonus track ----------------------------------------------------------------------------

void PopupEventDrawLimit::uiDrawBonus() {
  // The area is rebuilt from nothing on each call, which lets initUi and drawAll share this
  // method. Pointers to its children must therefore not be kept beyond a redraw.
  _bonusArea->removeAll();
  uiCoinSources();
  const ui::Look hint{.color = ui::dimText, .box = {594, 36}, .horizontal = Align::start};
  ui::put(_bonusArea, ui::label(ui::text("t_ui_token_text_bonus"), hint), {20, barY + 44}, {0, 0.5f});

  const auto* draw = EventDrawLimitManager::getInstance();
  // The bar and its caption read the same progress, which starts from 0, so the two cannot
  // disagree.
  const LevelProgress progress(draw->getDrawBonusCount(), 0, draw->getDrawBonusMax());
  Sprite* track = ui::put(_bonusArea, Sprite::create("Assets/ui/raid_event/event_progressbar_1_1.png"),
                          {20, barY}, {0, 0.5f});
  ui::addFill(track, "Assets/ui/raid_event/event_progressbar_1_2.png", progress.percent());
  const std::string caption =
      SafeFormat::fill("LV%d (%d/%d)", draw->getDrawBonusLevel(), progress.done, progress.span);
  ui::put(track, ui::label(caption, {.color = {255, 229, 0}, .font = fonts::pixel}), ui::middle(track));
  uiBonusReward();
}

// Fills the strip at the bottom of the bonus area. Everything is centred on y = 66, half of the
// strip's 132. The coin ends at x = 100 and the text begins at 112, which leaves a gap of 12.
void PopupEventDrawLimit::uiCoinSources() {
  constexpr float y = stripHeight / 2;
  ui::put(_bonusArea, ui::pixelArt("Assets/ui/event/token_christmas_bg_1_2.png", 4), {middle, y});
  ui::put(_bonusArea, ui::pixelArt(drawViews::coinIcon, 2), {100, y}, {1, 0.5f});
  const ui::Look look{.box = {300, stripHeight - 24}, .horizontal = Align::start};
  ui::put(_bonusArea, ui::label(ui::text("t_ui_token_text_mid_2"), look), {112, y}, {0, 0.5f})->enableBold();

  auto* menu = ui::addMenu(_bonusArea);
  auto* mail =
      ui::button("Assets/ui/event/token_christmas_btn_1_3.png", [this](Ref*) { onClickMoveMission(); });
  auto* missions = ui::button("Assets/ui/event/token_christmas_btn_1_2.png",
                              [this](Ref*) { onClickEarnCoins("m_token_shop_1"); });
  // Places a button by the distance of its middle from the right edge. With 81.5 and 224.5 the two
  // middles are 143 apart, so a wider button picture needs new distances.
  const auto add = [menu](Node* button, const char* name, const char* key, float fromRight) {
    ui::put(button, ui::label(ui::text(key), {.size = 20, .box = {button->width() * 0.95f, 30}}),
            {button->width() / 2, 24});
    ui::put(menu, button, {areaWidth - fromRight, y})->setName(name);
  };
  add(mail, "DRAW_MAIL", "t_ui_token_btn_mid_3", 81.5f);
  add(missions, "DRAW_MISSIONS", "t_ui_token_btn_mid_2", 224.5f);
}

// Draws the next bonus as a button. When there is no next bonus, or its item is not found, the
// track stays without a reward.
void PopupEventDrawLimit::uiBonusReward() {
  const auto* draw = EventDrawLimitManager::getInstance();
  const auto* bonus = draw->getNextBonus();
  const InfoItems* item =
      bonus ? ItemsManager::getInstance()->getItems(bonus->itemIdx, bonus->itemCount, bonus->typeParams)
            : nullptr;
  if (!item) return;
  constexpr float side = 80;
  auto* button =
      TovNode::TovMenuItemSprite::create(ui::itemIcon(item, side), nullptr, [this](Ref*) { onClickBonus(); });
  ui::put(ui::addMenu(_bonusArea), button, {areaWidth - 50, rewardY})->setName("DRAW_BONUS");
  // The count is centred at x = 40 and starts 10 below the icon's lower edge; the red dot sits at
  // (75, 75), near the upper right corner.
  ui::put(button, countLabel(*item), {side / 2, -10}, {0.5f, 0});
  addReddot(button, {side - 5, side - 5}, {0.5f, 0.5f}, draw->isBonusClaimable());
  // The reward is shown before it can be claimed too. The dot and the button's state follow the
  // same condition, so they change together at the next redraw.
  ui::setUsable(button, draw->isBonusClaimable());
}

// --- The box ------------------------------------------------------------------------------------

void PopupEventDrawLimit::uiItems(Node* area) {
  ui::put(area, ui::pixelArt("Assets/ui/event/token_christmas_bg_1_3.png", 4), ui::middle(area));
  const float y = area->height() - 46;
  auto* chances =
      ui::wideButton("Assets/ui_common/btn_2_4_on.png", {136, 46}, ui::text("t_ui_token_text_info"),
                     [](Ref*) { showPopup<PopupEventDrawLimitInfo>(); });
  ui::put(ui::addMenu(area), chances, {50, y}, {0, 0.5f})->setName("DRAW_INFO");
  // The caption and the time share one group so that drawItems can hide both at once. The caption
  // takes 250, the gap 10 and the time 200, which makes up the group's 460.
  _refill = ui::put(area, ui::group({460, 40}), {200, y}, {0, 0.5f});
  const ui::Look caption{.color = {214, 190, 120}, .box = {250, 40}, .horizontal = Align::end};
  ui::put(_refill, ui::label(ui::text("t_ui_token_text_reset"), caption), {0, 20}, {0, 0.5f});
  _resetTime =
      ui::put(_refill, ui::label("", {.color = {255, 203, 89}, .box = {200, 40}}), {260, 20}, {0, 0.5f});

  // The 216 are the 135 below the grid, where the draw buttons are, and 81 above it for the refill
  // row. An area 600 high gives a grid of 384, reaching from 135 to 519.
  const Size grid(drawViews::rowSize.width, area->height() - 216);
  _table = ui::put(area, TableView::create(this, grid, ScrollDirection::vertical, true),
                   {middle - grid.width / 2, 135});
  drawViews::addDrawButtons(area, {middle, 68}, [this](int count) { onClickDraw(count); });
}

// Shows the time to the next refill and reloads the prizes. The refill row is visible only if the
// refill comes before the event's end: a refill at 1000 with an end at 900 hides it, and so does a
// missing event.
void PopupEventDrawLimit::drawItems() {
  const int64_t refill = EventDrawLimitManager::getInstance()->getTimeReset();
  const InfoActivatedEvent* event = EventManager::getInstance()->getActivatedEvent(timedEvent::limitedDraw);
  // The last prizes stay until the event ends.
  _refill->setVisible(event && refill < event->getEventEnd());
  // This text takes hours and minutes but no days, hence allHours, whereas the banner passes days,
  // hours and minutes separately.
  ui::countDown(_resetTime, refill, [](ui::TimeLeft left) {
    return ui::text("t_ui_token_text_resettime", left.allHours(), left.minutes);
  });
  _table->reloadInPlace();
}

// The table counts rows, each of which can hold several prizes, so the number of prizes must go
// through rowsFor.
int PopupEventDrawLimit::numberOfCellsInTableView(TableView*) {
  return drawViews::rowsFor(_limitedItems.size());
}

Size PopupEventDrawLimit::tableCellSizeForIndex(TableView*, int) {
  return drawViews::rowSize;
}

TableViewCell* PopupEventDrawLimit::tableCellAtIndex(TableView* table, int row) {
  return drawViews::row(table, row, _limitedItems.size(), [this](size_t index) {
    const auto& prize = _limitedItems[index];
    // The item can be null. The card with the remaining number is drawn even then, and only the
    // count label is left out.
    const InfoItems* item =
        ItemsManager::getInstance()->getItems(prize.itemIdx, prize.itemCount, prize.typeParams);
    Node* card = drawViews::card(item, ui::text("t_ui_token_text_remain", prize.itemLimit));
    if (item) ui::put(card, countLabel(*item), ui::middle(card), {0.5f, 1});
    return card;
  });
}
