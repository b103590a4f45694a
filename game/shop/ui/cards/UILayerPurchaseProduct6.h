/*
 * Declares a three-column product group whose card drawing is also the base for
 * UILayerPurchaseProduct7.
 */
#pragma once

#include "game/shop/ui/cards/UILayerPurchaseGroup.h"

// Gems, in three columns.
class UILayerPurchaseProduct6 : public UILayerPurchaseGroup {
 public:
  static UILayerPurchaseProduct6* create() { return make<UILayerPurchaseProduct6>(); }
  bool init() override;
  void uiProduct(Node* card, InfoProduct* product) override;
};
