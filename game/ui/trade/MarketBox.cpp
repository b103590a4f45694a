/*
 * Builds a market button in layers: the goods at the top, the price tag at the bottom edge, and
 * the count of purchases in the corner. The offer's isGone runs through all three: it darkens the
 * icon, strikes out the price and leaves out the count. The offer is read only while the box is
 * built.
 */
#include "game/ui/trade/MarketBox.h"

#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/ItemViews.h"
#include "game/ui/OutlinedLabel.h"

namespace {

void addGoods(Node* box, const InfoItems& goods, bool isGone) {
  const float x = box->width() / 2;
  Node* icon = ui::put(box, ui::itemIcon(&goods, 88), {x, box->height() - 60});
  if (isGone) icon->setColor({90, 90, 90});
  // Costumes and pet skins show their icon without a count.
  if (goods.getType() == "COSTUME" || goods.getType() == "PET_SKIN") return;
  ui::put(box, ui::outlinedLabel(goods.getCountText(), {.size = 22}), {x, box->height() - 106});
}

void addPriceTag(Node* box, const InfoItems* price, bool isGone) {
  // Anchored by its top edge at 15, the tag overlaps the box by that much and hangs below it with
  // the rest.
  Sprite* tag = ui::put(box, Sprite::create("Assets/ui/event/tajir_shop_box_price_1.png"),
                        {box->width() / 2, 15}, {0.5f, 1});
  if (!price) return;
  const float y = tag->height() / 2;
  ui::put(tag, ui::itemIcon(price, 32), {22, y});
  // The text box ends 12 from the tag's right edge and is 54 narrower than the tag, so it begins
  // at 42, to the right of the icon centred at 22.
  const ui::Look look{.color = ui::gold,
                      .box = {tag->width() - 54, tag->height()},
                      .horizontal = Align::end,
                      .wraps = false,
                      .font = fonts::number};
  ui::put(tag, ui::label(price->getCount(), look), {tag->width() - 12, y}, {1, 0.5f});
  if (isGone) ui::put(tag, ColorLayer::create({230, 60, 60, 255}, {tag->width() - 12, 4}), {6, y - 2});
}

}  // namespace

TovNode::TovMenuItemSprite* ui::marketBox(const std::string& picture, const MarketOffer& offer,
                                          MenuItem::Callback callback) {
  auto* box = button(picture, std::move(callback));
  addGoods(box, offer.goods, offer.isGone);
  addPriceTag(box, offer.price, offer.isGone);
  if (offer.isGone) return box;
  const std::string bought = std::to_string(offer.bought) + "/" + std::to_string(offer.limit);
  put(box, label(bought, {.size = 20, .font = fonts::number}), {box->width() - 10, 18}, {1, 0});
  return box;
}
