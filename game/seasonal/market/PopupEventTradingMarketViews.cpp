// What the trading market looks like.

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/EnoughOf.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/seasonal/market/PopupEventTradingMarket.h"
#include "game/ui/AreaStack.h"
#include "game/ui/Countdown.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/trade/MarketBox.h"

namespace {

constexpr float areaWidth = 712, middle = areaWidth / 2;
constexpr size_t offersInRow = 4;
// Four centres at this pitch span 3 * 169 = 507 of the 712 units.
constexpr float offerPitch = 169, rowHeight = 210;

bool isClosing() {
  return EventManager::getInstance()->isActivatedEvent(timedEvent::tradingMarketOver);
}

// Offers of equal order fall back to their number, so ties have a fixed sequence: (2, 7) stands
// before (2, 9), and both before (3, 1).
bool sortList(const InfoEventTradingItem* first, const InfoEventTradingItem* second) {
  return std::pair(first->getOrder(), first->getIdx()) < std::pair(second->getOrder(), second->getIdx());
}

// Formats what is left for the countdown; 2 days, 3 hours and 5 minutes become
// "02(D):03(H):05(M)".
std::string timeText(ui::TimeLeft left) {
  const std::string time = SafeFormat::fill("%02d(D):%02d(H):%02d(M)", left.days, left.hours, left.minutes);
  return isClosing() ? ui::text("t_ui_event_exchange_center_time2") + " : " + time
                     : ui::text("t_ui_buff_newbie_time", time);
}

// Being sold out outranks the type. Goods the player merely has enough of keep the box of their
// type and are marked gone in offerButton instead.
const char* boxOf(const InfoEventTradingItem& offer) {
  if (offer.isSoldOut()) return "Assets/ui/event/tajir_shop_box_1_3.png";
  return offer.getType() == "All" ? "Assets/ui/event/tajir_shop_box_1_1.png"
                                  : "Assets/ui/event/tajir_shop_box_1_2.png";
}

}  // namespace

// uiRefresh has to come last: it empties the three kept areas and reloads the table, so all four
// pointers must be set by then.
void PopupEventTradingMarket::initUI() {
  _frame->setContentSize({722, 1290});
  addTitle(ui::text("t_ui_event_exchange_center_title"), 28);
  addCloseButton();
  ui::AreaStack areas(_frame, areaWidth);
  _topArea = areas.add(360);
  _currencyArea = areas.add(50);
  // This area isn't kept, because only the table in it changes, and that reloads itself.
  uiMiddle(areas.add(650));
  _bottomArea = areas.addRest(10);
  uiRefresh();
}

void PopupEventTradingMarket::uiRefresh() {
  _offers = EventTradingMarketManager::getInstance()->getListInfoEventTradingItem();
  // Sorting must precede the reload, since the cells pick their offers by position.
  std::sort(_offers.begin(), _offers.end(), sortList);
  uiTop();
  uiCurrency();
  uiBottom();
  _table->reloadInPlace();
}

void PopupEventTradingMarket::uiTop() {
  _topArea->removeAll();
  // In an area 360 high, top is 355, and the help button and the time plate are centred at 319.
  const float top = _topArea->height() - 5, y = top - 36;
  ui::put(_topArea, ui::pixelArt("Assets/ui/event/event_tajir_bg1_2.png", 4), {middle, top}, {0.5f, 1});
  auto* help = ui::button("Assets/ui_common/icon_help.png",
                          [](Ref*) { PopupDefault::showNotice("t_ui_event_exchange_center_info"); });
  ui::put(ui::addMenu(_topArea), help, {40, y})->setName("HELP");

  Sprite* plate =
      ui::put(_topArea, Sprite::create("Assets/ui_common/base_text_2_4.png"), {areaWidth - 12, y}, {1, 0.5f});
  const float plateY = plate->height() / 2;
  CText* time = ui::put(plate, ui::label("", {.box = {330, 40}, .horizontal = Align::end, .wraps = false}),
                        {plate->width() - 20, plateY}, {1, 0.5f});
  ui::countDown(time, EventTradingMarketManager::getInstance()->getEndTime(), timeText);
  ui::fit(ui::put(plate, Sprite::create("Assets/ui/prison/clock.png"), {28, plateY}), 40);
}

void PopupEventTradingMarket::uiCurrency() {
  _currencyArea->removeAll();
  constexpr Size bar{200, 50};
  ui::put(_currencyArea, UICurrency::create({E_ITEMS::TRADING_COIN}, bar), {10, 0}, {0, 0});
  ui::put(_currencyArea, UICurrency::create({E_ITEMS::COSTUME_COIN}, bar), {areaWidth, 0}, {1, 0});
  // Outside the trading event only the daily limit is left out; both coin counters stay.
  if (!EventManager::getInstance()->isActivatedEvent(timedEvent::tradingMarket)) return;
  const auto* market = EventTradingMarketManager::getInstance();
  const std::string today =
      ui::text("t_ui_event_exchange_center_limit", market->getTodayCoin(), market->getDayMaxCoin());
  // Starts at 220, just past the first counter, which ends at 210, and is 280 wide. It thus ends
  // at 500, before the second counter begins at 712 - 200 = 512.
  ui::put(_currencyArea, ui::label(today, {.box = {280, bar.height}, .horizontal = Align::start}),
          {bar.width + 20, 0}, {0, 0});
}

void PopupEventTradingMarket::uiMiddle(Node* area) {
  ui::put(area, ui::pixelArt("Assets/ui/event/event_tajir_bg2_1.png", 4), {middle, area->height() - 10},
          {0.5f, 1});
  // At 540 high the table shows a little more than two and a half rows of 210.
  _table = ui::put(area, TableView::create(this, {areaWidth, 540}, ScrollDirection::vertical, true), {0, 35});
}

void PopupEventTradingMarket::uiBottom() {
  _bottomArea->removeAll();
  const Size size(areaWidth - 10, _bottomArea->height() - 10);
  NineSlice* box = ui::put(_bottomArea, NineSlice::create("Assets/ui_common/box_item.png", {}, size),
                           ui::middle(_bottomArea));
  const std::string message =
      ui::text(isClosing() ? "t_ui_event_exchange_center_msg2" : "t_ui_event_exchange_center_msg1");
  ui::put(box, ui::label(message, {.box = {size.width - 30, size.height - 10}, .horizontal = Align::start}),
          {20, size.height / 2}, {0, 0.5f});
}

// --- The offers ---------------------------------------------------------------------------------

int PopupEventTradingMarket::numberOfCellsInTableView(TableView*) {
  // Rounds up, so a last row that isn't full still gets a cell: 9 offers give (9 + 3) / 4 = 3
  // rows, and no offers give 3 / 4 = 0.
  return static_cast<int>((_offers.size() + offersInRow - 1) / offersInRow);
}

Size PopupEventTradingMarket::tableCellSizeForIndex(TableView*, int) {
  return {areaWidth, rowHeight};
}

TableViewCell* PopupEventTradingMarket::tableCellAtIndex(TableView* table, int row) {
  TableViewCell* cell = table->takeEmptyCell();
  auto* menu = ui::addMenu(cell);
  for (size_t column = 0; column < offersInRow; ++column) {
    const size_t index = row * offersInRow + column;
    // The last row may run out of offers. An offer without goods leaves a gap, as the others keep
    // their places, and it must not reach offerButton, which dereferences the goods.
    if (index >= _offers.size() || !_offers[index]->getItem()) continue;
    // Columns 0 to 3 become -1.5, -0.5, 0.5 and 1.5, so the row is centred: the first offer sits
    // at 356 - 253.5 = 102.5, the last at 609.5.
    const float fromMiddle = static_cast<float>(column) - (offersInRow - 1) / 2.f;
    ui::put(menu, offerButton(*_offers[index]), {middle + fromMiddle * offerPitch, rowHeight - 8}, {0.5f, 1});
  }
  return cell;
}

// The offer must have goods. Its price may be null and is passed on as a pointer; a tap on such an
// offer ends in onClickBuyItem before any question.
Node* PopupEventTradingMarket::offerButton(const InfoEventTradingItem& offer) {
  const ui::MarketOffer shown{.goods = *offer.getItem(),
                              .price = offer.getPrice(),
                              .bought = offer.getBuyCount(),
                              .limit = offer.getMaxBuyCount(),
                              .isGone = offer.isSoldOut() || hasEnoughOf(offer.getItem())};
  // The handler copies the number, because it runs long after the reference to the offer has
  // ended.
  Node* box = ui::marketBox(boxOf(offer), shown, [this, idx = offer.getIdx()](Ref*) { onClickBuyItem(idx); });
  box->setName(SafeFormat::fill("OFFER_%d", offer.getIdx()));
  if (offer.getType() == "Daily") {
    ui::put(box, Sprite::create("Assets/ui/purchase/shop_daily2.png"), {box->width() + 6, box->height() + 6},
            {1, 1});
  }
  return box;
}
