/*
 * Shows group 5 with a line of explanation in the header. The daily state alone decides whether a
 * card can be pressed, as uiState doesn't call the base and so adds no sold-out cover.
 */
#include "game/shop/ui/cards/UILayerPurchaseProduct5.h"

#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/ProductViews.h"
#include "game/ui/Ui.h"

bool UILayerPurchaseProduct5::init() {
  return initWithLook({.group = 5,
                       .titleKey = "t_ui_shop_group_name_5",
                       .headerPicture = "Assets/ui/purchase/shop_box4_1.png",
                       .cardPicture = "Assets/ui/purchase/shop_box4_2.png"});
}

void UILayerPurchaseProduct5::uiHeader(Node* header) {
  const ui::Look look{.size = 18, .color = {255, 255, 0}, .box = {450, 50}, .horizontal = Align::end};
  ui::put(header, ui::label(ui::text("t_ui_shop_daily_info"), look),
          {header->width() - 50, header->height() - 156}, {1, 0});
}

void UILayerPurchaseProduct5::uiState(CardButton* button, Node*, const InfoProduct& product) {
  const CashManager* shop = CashManager::getInstance();
  // Asked before isDailyHeld, because a held product can have a reward waiting, and its card must
  // then stay enabled to collect it.
  if (shop->isDailyWaiting(product)) return markDailyReward(button, product);
  if (shop->isDailyHeld(product)) button->setEnabled(false);
}
