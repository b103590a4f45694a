#pragma once

#include "game/shop/ui/cards/UILayerPurchaseTab.h"

// The shop in the window of the relics: cores and tickets, under a banner.
class UILayerAdventurePurchase : public UILayerPurchaseTab {
 public:
  static UILayerAdventurePurchase* create(Size size) { return make<UILayerAdventurePurchase>(size); }
  bool init(Size size);

 private:
  void uiTop();
  void onClickProduct(int idx) override;
};
