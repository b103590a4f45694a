#pragma once

#include "game/shop/ui/cards/UILayerPurchaseGroup.h"

// The gifts of the day, the week and the month.
class UILayerPurchaseProduct1 : public UILayerPurchaseGroup {
 public:
  static UILayerPurchaseProduct1* create() { return make<UILayerPurchaseProduct1>(); }
  bool init() override;
  void uiProduct(Node* card, InfoProduct* product) override;
};
