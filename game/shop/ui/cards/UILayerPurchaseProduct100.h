#pragma once

#include "game/shop/ui/cards/UILayerPurchaseGroup.h"

// A series of steps on wide cards; each opens when the product with the number before its own is used up.
class UILayerPurchaseProduct100 : public UILayerPurchaseGroup {
 public:
  static UILayerPurchaseProduct100* create() { return make<UILayerPurchaseProduct100>(); }
  bool init() override;
  void uiProduct(Node* card, InfoProduct* product) override;

 protected:
  void uiHeader(Node* header) override;
  void uiState(CardButton* button, Node* card, const InfoProduct& product) override;
};
