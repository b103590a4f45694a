/*
 * Shows a group's cards in a scroll view and handles their presses itself. All drawing goes
 * through refreshUI, which fetches the products again, sorts them and rebuilds the cards with the
 * group's uiList. That happens at the start, when the limits have been answered after entering,
 * and after a sale, when it runs once at once and once more with the daily info.
 */
#include "game/shop/ui/cards/UILayerPurchaseTab.h"

#include <algorithm>

#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/ProductSale.h"
#include "game/shop/ui/ProductViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

bool UILayerPurchaseTab::initTab(Size size, int group, float topHeight) {
  // Goes past initWithLook, since a tab has no header and gets its size from outside. `_look` must
  // therefore be filled here before refreshUI uses it; the fields left out keep their defaults,
  // such as two columns.
  if (!UILayerPurchaseProduct::init(group)) return false;
  _look = {.group = group, .cardPicture = "Assets/ui/purchase/shop_box4_2.png"};
  setAnchor(0, 0);
  setContentSize(size);
  setCallbackProduct([this](int idx) { onClickProduct(idx); });

  _view = ui::put(this, ScrollView::create({size.width - 10, size.height - topHeight - 10}), {5, 10});
  _view->setDirection(ScrollDirection::vertical);
  _view->setBounces(false);
  _list = _view->container();
  _moreBelow = ui::put(this, moreBelowMarker(), {size.width / 2, 10}, {0.5f, 0});
  _view->setDelegate(this);
  refreshUI();
  // With y pointing up, the container's lowest offset shows its top, where the first cards are.
  // The call after it sets the marker for this position without waiting for the player to scroll.
  _view->setOffset(_view->lowestOffset());
  scrollViewDidScroll(_view);
  return true;
}

// The limits may have been renewed since the game has started.
void UILayerPurchaseTab::onEnter() {
  UILayerPurchaseGroup::onEnter();
  CashManager::getInstance()->requestPurchaseRemainingAll(whileAlive(this, [this](bool) { refreshUI(); }));
}

void UILayerPurchaseTab::refreshUI() {
  constexpr float roomBelow = 170;
  const CashManager* shop = CashManager::getInstance();
  _products = shop->getProductGroup(_look.group);
  // Since false sorts before true, sold-out products go last, and within both parts the order
  // number decides. Sold out with order 1, open with 3 and open with 2 become open 2, open 3, sold
  // out 1. Equal ones keep the order of the group.
  std::stable_sort(_products.begin(), _products.end(), [shop](const InfoProduct* a, const InfoProduct* b) {
    return std::pair(shop->isSoldOut(*a), a->getOrder()) < std::pair(shop->isSoldOut(*b), b->getOrder());
  });
  _list->removeAll();
  // Must be set before uiList, which measures the cards down from the container's top. Five
  // products need 860 + 170 = 1030, and the extra room ends up under the last row.
  _view->setContainerSize({_view->width(), gridHeight() + roomBelow});
  uiList();
}

void UILayerPurchaseTab::uiState(CardButton* button, Node* card, const InfoProduct& product) {
  const CashManager* shop = CashManager::getInstance();
  if (shop->isDailyWaiting(product)) markDailyReward(button, product);
  // A held product gets the cover only while it has no reward waiting.
  const bool isHeld = shop->isDailyHeld(product) && !shop->isDailyWaiting(product);
  if (isHeld || shop->isSoldOut(product)) showSoldOut(button, card);
}

void UILayerPurchaseTab::uiProduct(Node* card, InfoProduct* product) {
  UILayerPurchaseProduct::uiProduct(card, product);
  addSaleLabels(card, *product);
}

void UILayerPurchaseTab::scrollViewDidScroll(ScrollView* view) {
  showMoreBelow(_moreBelow, *view);
}

void UILayerPurchaseTab::onClickProduct(int idx) {
  // The card carries just a number, so the product is looked up again at the press and may be gone
  // by then.
  if (!CashManager::getInstance()->getProduct(idx)) {
    PopupDefault::showNotice("t_ui_error_30");
    return;
  }
  sellProduct(this, idx, [this] { refreshState(); });
}

void UILayerPurchaseTab::refreshState() {
  // Shows the result of the sale at once from what is known here; the answer to the request then
  // draws the cards again.
  refreshUI();
  CashManager::getInstance()->requestDailyInfo(
      PopupLoading::whenAnswered(this, [this](bool) { refreshUI(); }));
}
