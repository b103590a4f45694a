/*
 * Looks the product up again at each refresh, so a price that arrives late replaces the loading
 * text without any call from outside.
 */
#include "game/shop/offers/PriceLabel.h"

#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"

void showPriceOn(CText* label, int product) {
  addRefresher(label, 5, [label, product] {
    const InfoProduct* known = CashManager::getInstance()->getProduct(product);
    const bool hasPrice = known && !known->getPrice().empty();
    label->setString(hasPrice ? known->getPrice() : ui::text("t_ui_shop_price_loading"));
  });
}
