/*
 * Builds the parts that show a product on cards and in popups: the row of its items, its price,
 * its countdown and used limit, the dot for a waiting reward, and the arrow under a list. The
 * functions keep no state of their own; they read the product and CashManager when called. Only
 * the price label and the countdown go on changing by themselves afterwards.
 */
#include "game/shop/ui/ProductViews.h"

#include <algorithm>
#include <ctime>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"

namespace {

constexpr float slotSide = 63, slotFrame = 5, gap = 5;

Node* slotOf(const InfoItems& item, bool isDaily, float scale) {
  const float side = slotSide * scale;
  Node* slot = ui::group({side, side});
  slot->setName("ITEM");
  ui::put(slot, ui::pixelArt("Assets/ui/purchase/shop_item.png", scale), ui::middle(slot));
  ui::put(slot, ui::itemIcon(&item, 38 * scale), ui::middle(slot) + Vec2(0, 8 * scale));
  if (isDaily) {
    Sprite* mark = ui::pixelArt("Assets/ui/purchase/shop_daily.png", scale);
    ui::put(slot, mark, {side, side - 8 * scale}, {1, 0})->setName("DAILY");
  }
  // The count stays inside the slot's frame: at scale 1 the box is 63 - 10 = 53 wide.
  const ui::Look look{.size = 16 * scale, .box = {side - 2 * slotFrame * scale, 24 * scale}, .wraps = false};
  ui::put(slot, ui::label(item.getCountText(), look), {side / 2, 0}, {0.5f, 0});
  return slot;
}

// The end of the month, week or day by the device's calendar, or that of the sale.
int64_t endOfCountdown(const InfoProduct& product) {
  const std::time_t now = UtilsDate::getTime();
  // Before the sale starts, the end is the present moment, so the countdown has no time left to
  // show.
  if (now < product.getSaleTimeStart()) return now;
  std::tm day{};
  localtime_r(&now, &day);
  day.tm_hour = day.tm_min = day.tm_sec = 0;
  // Lets mktime work out whether summer time holds on the target day, which may differ from today;
  // keeping today's flag could shift the end by an hour.
  day.tm_isdst = -1;
  switch (product.getSaleType()) {
    case InfoProduct::MONTHLY:
      day.tm_mday = 1;
      // In December this gives month 12, which mktime turns into January of the next year.
      day.tm_mon += 1;
      break;
    // On a Wednesday, tm_wday is 3, so (3 + 6) % 7 = 2 and the end is 5 days on. Sunday gives 1
    // day, and Monday a full 7.
    case InfoProduct::WEEKLY:
      // Weeks begin on Monday, which is day 1 here.
      day.tm_mday += 7 - (day.tm_wday + 6) % 7;
      break;
    case InfoProduct::EVERY_DAY:
      day.tm_mday += 1;
      break;
    default:
      return product.getSaleTimeEnd();
  }
  return std::mktime(&day);
}

}  // namespace

Node* productItemRow(const InfoProduct& product, float scale) {
  Vector<InfoItems*> items = product.getItems();
  items.append(product.getItemsOther());
  // The gap does not grow with the scale: four items at 1.5 have a pitch of 94.5 + 5 = 99.5 and a
  // row 393 wide.
  const float pitch = slotSide * scale + gap;
  Node* row = ui::group({std::max(0.f, pitch * items.size() - gap), slotSide * scale});
  row->setAnchor({0.5f, 0.5f});
  for (size_t index = 0; index < items.size(); ++index)
    ui::put(row, slotOf(*items[index], index >= product.getItems().size(), scale), {pitch * index, 0},
            {0, 0});
  return row;
}

void showPriceOnceKnown(CText* label, int idx, float secondsBetween) {
  static constexpr const char* timer = "price";
  const auto poll = [label, idx](float) {
    // Looked up again at each poll, so no pointer into the catalogue is kept between polls.
    const InfoProduct* product = CashManager::getInstance()->getProduct(idx);
    if (!product || product->getPrice().empty()) return;
    label->setString(product->getPrice());
    label->stopTimer(timer);
  };
  // The timer starts before the first poll, so that a price already known stops it at once. The
  // other way round, it would start after the stop and run on.
  label->startTimer(timer, poll, secondsBetween);
  poll(0);
}

void addSaleLabels(Node* card, const InfoProduct& product) {
  const Vec2 corner(card->width() - 10, card->height() - 45);
  const int type = product.getSaleType();
  // Relies on the order of the enum: each sale type from MONTHLY to UNTIL_END gets a clock, and
  // types outside that range get none.
  if (type >= InfoProduct::MONTHLY && type <= InfoProduct::UNTIL_END) {
    CText* clock = ui::label("", {.size = 20, .color = {255, 255, 0}, .font = fonts::number});
    ui::put(card, clock, corner, {1, 1})->setName("COUNTDOWN");
    ui::countDown(clock, endOfCountdown(product), ui::asClock);
  }
  const int limit = product.getSaleLimit();
  if (limit < 1) return;
  // Shows what is used, not what is left: a limit of 5 with 3 remaining reads 2/5.
  const int taken = limit - CashManager::getInstance()->getPurchaseRemaining(product.getIdx());
  CText* used =
      ui::label(std::to_string(taken) + "/" + std::to_string(limit), {.size = 20, .font = fonts::number});
  ui::put(card, used, corner - Vec2(0, 25), {1, 1})->setName("LIMIT");
}

void markDailyReward(Node* card, const InfoProduct& product) {
  // A ribbon would hide the dot in the left corner.
  const float x = product.getSaleRatio().empty() ? 22 : card->width() + 12;
  addReddot(card, {x, card->height()}, {1, 1}, true)->setScale(0.7f);
}

Node* moreBelowMarker() {
  using namespace action;
  Sprite* marker = Sprite::create("Assets/ui/purchase/shop_box1_0.png");
  marker->setName("MORE_BELOW");
  // showMoreBelow sets the opacity of the marker alone; this passes it on to the arrow.
  marker->setCascadesOpacity(true);
  Sprite* arrow =
      ui::put(marker, Sprite::create("Assets/ui_common/btn_down_s.png"), {marker->width() / 2, 0}, {0.5f, 0});
  arrow->run(forever(sequence(moveBy(0.5f, {0, 20}), moveBy(0.5f, {0, -20}))));
  // Keeps step with the movement above: the arrow stretches while it rises and shrinks back while
  // it falls.
  arrow->run(forever(sequence(scaleTo(0.5f, 1, 1.2f), scaleTo(0.5f, 1, 1))));
  return marker;
}

void showMoreBelow(Node* marker, const ScrollView& view) {
  // The offset is negative while part of the list lies below the view, and reaches 0 at its end.
  const float below = -view.offset().y;
  // Fades only during a drag: with 60 left below, the opacity is 120, and from 127.5 on it is
  // full. The clamp also keeps the value within what the cast to uint8_t can hold.
  const float opacity = view.isDragging() ? std::clamp(2 * below, 0.f, 255.f) : 255;
  marker->setVisible(below > 0);
  marker->setOpacity(static_cast<uint8_t>(opacity));
}
