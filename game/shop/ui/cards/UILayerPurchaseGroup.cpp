/*
 * Turns a group's products into a header and a grid of cards, guided by the Look that a derived
 * class hands to initWithLook. For each product, uiList adds a button and a card with the same
 * centre, then lets the virtual uiState and uiProduct fill them in. Derived groups change those
 * two steps and keep the grid.
 */
#include "game/shop/ui/cards/UILayerPurchaseGroup.h"

#include "engine/nodes/Sprite.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/ui/Ui.h"

bool UILayerPurchaseGroup::initWithLook(const Look& look) {
  // Must come first: it loads `_products`, whose count gridHeight needs for the size, and initUi
  // places everything by that size.
  if (!UILayerPurchaseProduct::init(look.group)) return false;
  _look = look;
  setContentSize({736, look.headerHeight + gridHeight()});
  initUi();
  return true;
}

float UILayerPurchaseGroup::gridHeight() const {
  // Rounds up to whole rows: 5 products in 2 columns give (5 + 1) / 2 = 3 rows, by default 3 * 260
  // + 2 * 40 = 860 high. Without products the height is 0, as max stops the gaps from going below
  // zero. `columns` must be at least 1.
  const int rows = (static_cast<int>(_products.size()) + _look.columns - 1) / _look.columns;
  return rows * _look.cardSize.height + std::max(rows - 1, 0) * _look.rowGap;
}

void UILayerPurchaseGroup::initUi() {
  Sprite* header = ui::put(this, Sprite::create(_look.headerPicture), {width() / 2, height()}, {0.5f, 1});
  CText* title = ui::label(ui::text(_look.titleKey),
                           {.size = 56, .box = {450, 82}, .horizontal = Align::end, .wraps = false});
  title->label()->setOutline(Rgba(0, 0, 0, 160), 3);
  ui::put(header, title, {header->width() - 50, header->height() - 30}, {1, 1});
  uiHeader(header);

  _list = ui::put(this, ui::group({width(), height() - _look.headerHeight}), {width() / 2, 0}, {0.5f, 0});
  uiList();
}

void UILayerPurchaseGroup::uiList() {
  const Size size = _look.cardSize;
  // The same gap stands left, right and between the cards: (736 - 2 * 316) / 3, about 34.7, with
  // the default look.
  const float gap = (_list->width() - _look.columns * size.width) / (_look.columns + 1);
  auto* menu = ui::addMenu(_list);
  for (int index = 0; index < static_cast<int>(_products.size()); ++index) {
    InfoProduct* product = _products[index];
    const int column = index % _look.columns, row = index / _look.columns, idx = product->getIdx();
    const Vec2 place(gap + column * (gap + size.width) + size.width / 2,
                     _list->height() - row * (size.height + _look.rowGap) - size.height / 2);

    // Reads `_pressed` at the press, so the callback may be set after the cards were drawn.
    const auto onClickProduct = [this, idx](Ref*) {
      if (_pressed) _pressed(idx);
    };
    CardButton* button = ui::put(menu, ui::button(_look.cardPicture, onClickProduct), place);
    button->setTag(idx);
    button->setName("PRODUCT_" + std::to_string(idx));
    Node* card = ui::put(_list, ui::group(size), place, {0.5f, 0.5f});
    card->setName("CARD_" + std::to_string(idx));
    uiState(button, card, *product);
    uiProduct(card, product);
  }
}

void UILayerPurchaseGroup::uiState(CardButton* button, Node* card, const InfoProduct& product) {
  if (CashManager::getInstance()->isSoldOut(product)) showSoldOut(button, card);
}

void UILayerPurchaseGroup::showSoldOut(CardButton* button, Node* card) const {
  button->setEnabled(false);
  Sprite* cover = Sprite::create(_look.soldOutPicture);
  cover->setPosition(ui::middle(card));
  // At 100 the cover lies above lower parts that uiProduct adds afterwards, but below the ribbon
  // at 101.
  card->add(cover, 100, "SOLD_OUT");
}
