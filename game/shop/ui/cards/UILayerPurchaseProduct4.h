#pragma once

#include "game/shop/ui/cards/UILayerPurchaseProduct1.h"

// The special bundles, some of which are on sale only between two dates.
class UILayerPurchaseProduct4 : public UILayerPurchaseProduct1 {
 public:
  static UILayerPurchaseProduct4* create() { return make<UILayerPurchaseProduct4>(); }
  bool init() override;

 protected:
  void uiState(CardButton* button, Node* card, const InfoProduct& product) override;
};
