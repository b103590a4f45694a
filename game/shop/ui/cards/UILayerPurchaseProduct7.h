#pragma once

#include "game/shop/ui/cards/UILayerPurchaseProduct6.h"

// The other currencies, laid out like the gems.
class UILayerPurchaseProduct7 : public UILayerPurchaseProduct6 {
 public:
  static UILayerPurchaseProduct7* create() { return make<UILayerPurchaseProduct7>(); }
  bool init() override;
};
