/*
 * Fills a list with one button for each ticket offer whose product is in the catalogue. Ticket and
 * bonus counts come from the offer, while the name, the price and whether it is sold out come from
 * the catalogue. A press only passes the product's index to onClick.
 */
#include "game/shop/ui/TicketOffers.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/ProductViews.h"
#include "game/ui/Ui.h"

namespace {

constexpr float middle = ticketOfferSize.height / 2, gap = 10;

void addTickets(Node* row, const char* picture, float x, int count) {
  Node* icon = ui::put(row, Sprite::create(picture), {x, middle + 12});
  ui::put(icon, ui::label(std::to_string(count), {.size = 22}), {icon->width() / 2, -2})->enableBold();
}

void addPrice(Node* row, const InfoProduct& product) {
  const char* picture = CashManager::getInstance()->isSoldOut(product)
                            ? "Assets/ui/prison/btn_p_ticket_buy_off.png"
                            : "Assets/ui/prison/btn_p_ticket_buy.png";
  Node* tag = ui::put(row, Sprite::create(picture), {ticketOfferSize.width - gap, middle}, {1, 0.5f});
  CText* price =
      ui::label(ui::text("t_ui_shop_price_loading"), {.size = 28, .box = tag->contentSize() * 0.85f});
  // The loading text stands until the catalogue has a price, which is looked for at once and then
  // every 5 seconds.
  showPriceOnceKnown(ui::put(tag, price, ui::middle(tag)), product.getIdx(), 5);
}

void fillRow(Node* row, const TicketOffer& offer, const InfoProduct& product, const char* ticketPicture) {
  addTickets(row, ticketPicture, 55, offer.tickets);
  // An offer without a bonus shows neither the plus sign nor a second ticket.
  if (offer.bonus > 0) {
    ui::put(row, Sprite::create("Assets/ui/prison/costume_icon_puls.png"), {106, middle + 12});
    addTickets(row, ticketPicture, 157, offer.bonus);
  }
  // The name says how often it can be had.
  ui::put(row, ui::label(product.getName(), {.size = 20, .box = {150, 80}}), {278, middle});
  addPrice(row, product);
}

}  // namespace

std::vector<MenuItem*> listTicketOffers(Node* list, std::span<const TicketOffer> offers,
                                        const char* ticketPicture, const std::function<void(int)>& onClick) {
  // Removes the rows of an earlier call, so pointers that it gave back must not be used after
  // this.
  list->removeAll();
  Node* menu = ui::addMenu(list);
  std::vector<MenuItem*> rows;
  float top = list->height();
  for (const TicketOffer& offer : offers) {
    // The place is worked out and top moved on before the product is looked up, which keeps a
    // missing one's place empty. In a list 320 high the rows centre on 270, 160 and 50; without
    // the second product, the third still stands at 50.
    const float y = top - middle;
    top -= ticketOfferSize.height + gap;
    const InfoProduct* product = CashManager::getInstance()->getProduct(offer.product);
    if (!product) continue;
    MenuItem* row = ui::wideButton("Assets/ui_common/base_box_1_3.png", ticketOfferSize,
                                   [onClick, idx = offer.product](Ref*) { onClick(idx); });
    row->setTag(offer.product);
    row->setName("PRODUCT_" + std::to_string(offer.product));
    fillRow(row, offer, *product, ticketPicture);
    rows.push_back(ui::put(menu, row, {list->width() / 2, y}));
  }
  return rows;
}
