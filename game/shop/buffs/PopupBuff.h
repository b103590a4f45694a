#pragma once

#include <vector>

#include "engine/base/Value.h"
#include "game/shop/E_SHOP.h"
#include "game/ui/popups/DelegatePopup.h"

class BuffCard;

// The buff shop: a card for each buff, which gems or a video make last longer. A touch beside the buttons
// closes it.
class PopupBuff : public DelegatePopup {
 public:
  // The goods are numbers of E_SHOP, in the order of their cards.
  static PopupBuff* create(const std::vector<Value>& goods) { return make<PopupBuff>(goods); }
  bool init(const std::vector<Value>& goods);
  // What is sold in a world; the prison has the normal world's.
  static std::vector<Value> goodsOf(E_PLACE place);

 private:
  void uiDungeonPass();
  void onClickDungeonPass();

  void onClickBuy(E_SHOP good);
  static void onClickBuyOk(E_SHOP good);

  void onClickAds(E_SHOP good);
  void onClickAdsOk(E_SHOP good);
  void reDrawAdsButton();

  std::vector<BuffCard*> _cards;
};
