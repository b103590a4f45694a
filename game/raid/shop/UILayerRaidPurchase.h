#pragma once

#include "game/shop/ui/cards/UILayerPurchaseTab.h"

// The products of the raid's shop, under a banner.
class UILayerRaidPurchase : public UILayerPurchaseTab {
 public:
  static UILayerRaidPurchase* create(Size size) { return make<UILayerRaidPurchase>(size); }
  bool init(Size size);
};
