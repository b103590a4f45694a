/*
 * Shows group 6 as three columns of narrow, tall cards, which leaves gaps of (736 - 3 * 236) / 4 =
 * 7 between them.
 */
#include "game/shop/ui/cards/UILayerPurchaseProduct6.h"

#include "game/shop/InfoProduct.h"
#include "game/shop/ui/ProductViews.h"

bool UILayerPurchaseProduct6::init() {
  return initWithLook({.group = 6,
                       .titleKey = "t_ui_shop_group_name_6",
                       .headerPicture = "Assets/ui/purchase/shop_box5_1.png",
                       .cardPicture = "Assets/ui/purchase/shop_box5_2.png",
                       .columns = 3,
                       .cardSize = {236, 319},
                       .soldOutPicture = "Assets/ui/purchase/shop_sold_03.png"});
}

void UILayerPurchaseProduct6::uiProduct(Node* card, InfoProduct* product) {
  UILayerPurchaseProduct::uiProduct(card, product);
  // A limit below 1 means no sale labels, unlike in UILayerPurchaseProduct1, which adds them to
  // every card.
  if (product->getSaleLimit() >= 1) addSaleLabels(card, *product);
}
