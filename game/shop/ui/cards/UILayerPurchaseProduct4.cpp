/*
 * Shows group 4 with the sale labels inherited from UILayerPurchaseProduct1, and closes cards
 * whose sale period isn't running.
 */
#include "game/shop/ui/cards/UILayerPurchaseProduct4.h"

#include "game/core/UtilsDate.h"
#include "game/shop/InfoProduct.h"

bool UILayerPurchaseProduct4::init() {
  return initWithLook({.group = 4,
                       .titleKey = "t_ui_shop_group_name_4",
                       .headerPicture = "Assets/ui/purchase/shop_box3_1.png",
                       .cardPicture = "Assets/ui/purchase/shop_box3_3.png"});
}

void UILayerPurchaseProduct4::uiState(CardButton* button, Node* card, const InfoProduct& product) {
  const int64_t now = UtilsDate::getTime();
  const bool isBetweenDates = now >= product.getSaleTimeStart() && now <= product.getSaleTimeEnd();
  // Both end times still count as on sale, and other sale types ignore the dates. Returning here
  // avoids a second cover when the limit is used up too.
  if (product.getSaleType() == InfoProduct::UNTIL_END && !isBetweenDates) return showSoldOut(button, card);
  UILayerPurchaseGroup::uiState(button, card, product);
}
