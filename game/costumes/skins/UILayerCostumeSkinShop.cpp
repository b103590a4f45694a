/*
 * Lists the offers that can be bought now and opens the purchase popup for a tapped one. The
 * filtered offers are kept in _offers, from which the list view, with this layer as its source,
 * asks for row count, size and cells. So _offers must be refilled before each reload.
 */
#include "game/costumes/skins/UILayerCostumeSkinShop.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/PopupCostumeSkinBuy.h"
#include "game/costumes/skins/SkinViews.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"

namespace {

bool isOffered(const InfoCostumeSkinShop& offer) {
  return offer.isBuySaleTime() && !CostumeSkinManager::getInstance()->isCostumeSkinBuy(offer.getSkinIdx());
}

}  // namespace

void UILayerCostumeSkinShop::onEnter() {
  UILayerCostumeSkinParent::onEnter();
  setListLoad();
  uiList();
}

void UILayerCostumeSkinShop::refreshList() {
  setListLoad();
  _list->reloadData();
}

void UILayerCostumeSkinShop::setListLoad() {
  _offers.clear();
  for (InfoCostumeSkinShop* offer : CostumeSkinManager::getInstance()->getListCostumeSkinShop()) {
    if (isOffered(*offer)) _offers.push(offer);
  }
}

void UILayerCostumeSkinShop::uiList() {
  removeAll();
  _list = ui::put(this, CListView::create(this, contentSize()), {width() / 2, 0}, {0.5f, 0});
  _list->setBounces(true);
  _list->setScrollBar(true, {7, 7});
  _list->reloadData();
}

int64_t UILayerCostumeSkinShop::listviewNumberOfCells(CListView*) {
  // Cells are rows, not cards: 5 offers make 2 cells.
  return static_cast<int64_t>(skinViews::rowsFor(_offers.size()));
}

Size UILayerCostumeSkinShop::listviewCellSize(CListView* view, int) {
  return {view->width(), skinViews::rowHeight};
}

void UILayerCostumeSkinShop::listviewCell(CListView*, Layout* cell, int index) {
  for (size_t column = 0; column < skinViews::cardsInRow; ++column) {
    // The last row may be short: with 4 offers, row 1 asks for 3, 4 and 5, and the places past the
    // end are skipped as null.
    const RefPtr<InfoCostumeSkinShop> offer =
        _offers.at(static_cast<long>(index * skinViews::cardsInRow + column));
    const InfoCostumeSkin* skin =
        offer ? CostumeSkinManager::getInstance()->getInfoSkin(offer->getSkinIdx()) : nullptr;
    if (!skin) continue;
    Button* card = skinViews::addCard(cell, {cell->width() / 2, cell->height() - 5}, column, *skin, false);
    // Replaces the name given by skin, so that two offers of one skin can be told apart.
    card->setName("OFFER_" + std::to_string(offer->getIdx()));
    // The handler holds its own reference, so the offer outlives a refill of _offers.
    card->onClick([offer](Ref*) { onClickSkin(*offer); });
    if (offer->getLabel() != 0)
      ui::put(card, skinViews::cornerLabel(offer->getLabel(), 2), {card->width(), 48}, {1, 0});
  }
}

void UILayerCostumeSkinShop::onClickSkin(const InfoCostumeSkinShop& offer) {
  // Checked again, as the sale may have ended since the list was filled.
  if (!isOffered(offer)) return;
  PopupCostumeSkinBuy* popup = PopupCostumeSkinBuy::create();
  popup->setSkinShopIdx(offer.getIdx());
  popup->show();
}
