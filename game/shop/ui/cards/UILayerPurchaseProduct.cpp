/*
 * Loads the products of one shop group and draws a single card for any of them. Here init makes no
 * cards; a derived class builds `_list` and calls uiProduct for each card. The card's size decides
 * where the parts go, so the same drawing fits cards of different widths. Price texts also depend
 * on the daily state that CashManager holds.
 */
#include "game/shop/ui/cards/UILayerPurchaseProduct.h"

#include "engine/nodes/Sprite.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/ProductViews.h"
#include "game/ui/Ui.h"

namespace {

// Hangs the ribbon over the card's upper left corner, 20 out to the left and 5 above the top. Its
// Z of 101 keeps it above the sold-out cover that UILayerPurchaseGroup adds at 100.
void addRibbon(Node* card, const std::string& praise) {
  Sprite* ribbon = Sprite::create("Assets/ui/purchase/shop_value.png");
  ribbon->setZ(101);
  ribbon->setName("RIBBON");
  ui::put(card, ribbon, {-20, card->height() + 5}, {0, 1});
  CText* text = ui::label(praise, {.size = 28, .box = {ribbon->width() - 24, 60}});
  text->enableBold();
  text->setLineSpacing(-10);
  ui::put(ribbon, text, {ribbon->width() / 2, ribbon->height() - 40});
}

}  // namespace

// Both are defined here because the header only declares InfoProduct, while `_products` is built
// and destroyed with the full type in view.
UILayerPurchaseProduct::UILayerPurchaseProduct() = default;
UILayerPurchaseProduct::~UILayerPurchaseProduct() = default;

bool UILayerPurchaseProduct::init(int group) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0))) return false;
  _products = CashManager::getInstance()->getProductGroup(group);
  setAnchor(0.5f, 0.5f);
  setAnchorPositions(true);
  return true;
}

void UILayerPurchaseProduct::uiProduct(Node* card, InfoProduct* product) {
  const float width = card->width(), height = card->height();
  Sprite* picture = ui::put(card, Sprite::create(pictureOf(*product)), ui::middle(card));
  // A product whose own picture can't be loaded gets this general one, so the card isn't left
  // without any.
  if (!picture->hasPicture()) picture->setPicture("Assets/ui/purchase/shop_img_01_1_1.png");

  if (product->getSaleRatio().empty()) {
    ui::put(card, nameLabel(*product, width * 0.95f), {width / 2, height - 23.5f});
  } else {
    addRibbon(card, product->getSaleRatio());
    // The name makes room for the ribbon on the left: on a card 316 wide it is 216 wide and
    // reaches from x 90 to 306.
    CText* name = ui::put(card, nameLabel(*product, width - 100), {width - 10, height - 23.5f}, {1, 0.5f});
    name->setTextHorizontalAlignment(Align::end);
  }
  ui::put(card, priceLabel(*product, width * 0.95f), {width / 2, 29});
  ui::put(card, productItemRow(*product), {width / 2, 80});
}

std::string UILayerPurchaseProduct::pictureOf(const InfoProduct& product) {
  return "Assets/ui/purchase/" + product.getIconName();
}

CText* UILayerPurchaseProduct::nameLabel(const InfoProduct& product, float width) {
  return ui::label(product.getName(), {.box = {width, 36}, .wraps = false});
}

CText* UILayerPurchaseProduct::priceLabel(const InfoProduct& product, float width) {
  CText* label = ui::label(product.getPrice(), {.size = 28, .box = {width, 43}, .wraps = false});
  label->label()->setOutline(Rgba(63, 24, 6, 102), 4);
  label->setName("PRICE");

  const CashManager* shop = CashManager::getInstance();
  const int idx = product.getIdx(), days = shop->getDailyDate(idx);
  // An empty price means that it isn't known yet, so the label shows a loading text and is handed
  // on with the product's number to be filled in later. This case comes first and therefore also
  // holds for a daily product with days left.
  if (product.getPrice().empty()) {
    label->setString(ui::text("t_ui_shop_price_loading"));
    showPriceOnceKnown(label, idx, 5);
  } else if (product.getShopType() == E_PRODUCT::DAILY && days >= 1) {
    // With at least 1 day left, the daily state takes the place of the price; at 0 days the price
    // stays, so the product can be offered again.
    label->setString(shop->isDailyReceive(idx) ? ui::text("t_ui_shop_daily_reward")
                                               : ui::text("t_ui_shop_daily_remain", days));
  }
  return label;
}
