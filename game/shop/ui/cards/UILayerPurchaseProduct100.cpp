/*
 * Shows group 100 as a single column of wide, low cards under a taller header that holds two more
 * lines of text. Whether a step is open follows from the purchases remaining for the product
 * numbered one lower, so the numbers in this group have to run on without holes in the order of
 * the list.
 */
#include "game/shop/ui/cards/UILayerPurchaseProduct100.h"

#include "engine/nodes/Sprite.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/ProductViews.h"
#include "game/ui/Ui.h"

bool UILayerPurchaseProduct100::init() {
  return initWithLook({.group = 100,
                       .titleKey = "t_ui_shop_group_name_100",
                       .headerPicture = "Assets/ui/purchase/shop_box2_1.png",
                       .cardPicture = "Assets/ui/purchase/shop_box2_3.png",
                       .columns = 1,
                       .cardSize = {699, 147},
                       .rowGap = 15,
                       .headerHeight = 320,
                       .soldOutPicture = "Assets/ui/purchase/shop_sold_02.png"});
}

void UILayerPurchaseProduct100::uiHeader(Node* header) {
  // `depth` is the distance from the header's top down to the middle of the line, as the label is
  // anchored at half its height.
  const auto addLine = [header](const char* key, float size, Rgb color, float depth) {
    const ui::Look look{.size = size,
                        .color = color,
                        .box = {header->width() * 0.95f, size * 2.5f},
                        .horizontal = Align::start};
    ui::put(header, ui::label(ui::text(key), look), {20, header->height() - depth}, {0, 0.5f})
        ->setLineSpacing(-10);
  };
  addLine("t_ui_shop_msg_5", 28, {255, 255, 0}, 211);
  addLine("t_ui_shop_msg_4", 18, Rgb::black, 282.5f);
}

void UILayerPurchaseProduct100::uiState(CardButton* button, Node* card, const InfoProduct& product) {
  // Compares addresses, which works because uiList passes the very object that `_products` holds;
  // a copy would never count as first. The first step has no step before it to ask about.
  const bool isFirst = &product == _products.front();
  // Step 12, say, stays locked while product 11 has 1 or more purchases remaining, and opens at 0.
  if (!isFirst && CashManager::getInstance()->getPurchaseRemaining(product.getIdx() - 1) >= 1) {
    button->setNormalImage(Sprite::create("Assets/ui/purchase/shop_box2_2.png"));
    button->setEnabled(false);
  }
  UILayerPurchaseGroup::uiState(button, card, product);
}

// Arranges the parts itself instead of calling the base: on these low cards the items and the
// price share the height of 50, with the price starting at x 699 - 150 = 549.
void UILayerPurchaseProduct100::uiProduct(Node* card, InfoProduct* product) {
  ui::put(card, Sprite::create(pictureOf(*product)), ui::middle(card));
  ui::put(card, nameLabel(*product, card->width() * 0.95f), {card->width() / 2, card->height() - 23});
  ui::put(card, priceLabel(*product, 130), {card->width() - 150, 50}, {0, 0.5f});
  ui::put(card, productItemRow(*product), {380, 50});
}
