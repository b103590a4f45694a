#pragma once

#include <vector>

#include "game/home/ListTab.h"
#include "game/shop/E_SHOP.h"

// The goods of the world in which the player is. In the devil domain the ad strip lies above them.
class UILayoutShopItem : public ListTab {
 public:
  static UILayoutShopItem* create() { return make<UILayoutShopItem>(); }
  bool init() override;

  int64_t listviewNumberOfCells(CListView*) override { return std::ssize(_goods); }
  void listviewCell(CListView* view, Layout* cell, int index) override;

 private:
  // The icon of the stacked buff switches whether the hero shows it.
  void onClickItemIcon(E_SHOP good);
  void onClickItemBuyAsk(E_SHOP good);
  void onClickItemBuy(E_SHOP good);

  std::vector<E_SHOP> _goods;
};
