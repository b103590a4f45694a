/*
 * Shows group 1 with the default grid of two columns, and adds sale labels to each card after the
 * base has drawn its usual parts.
 */
#include "game/shop/ui/cards/UILayerPurchaseProduct1.h"

#include "game/shop/ui/ProductViews.h"

bool UILayerPurchaseProduct1::init() {
  return initWithLook({.group = 1,
                       .titleKey = "t_ui_shop_group_name_1",
                       .headerPicture = "Assets/ui/purchase/shop_box1_1.png",
                       .cardPicture = "Assets/ui/purchase/shop_box1_2.png"});
}

void UILayerPurchaseProduct1::uiProduct(Node* card, InfoProduct* product) {
  UILayerPurchaseProduct::uiProduct(card, product);
  addSaleLabels(card, *product);
}
