#pragma once

#include "game/shop/ui/cards/UILayerPurchaseGroup.h"

// The products that pay day by day. The card of one that the player has is where he collects.
class UILayerPurchaseProduct5 : public UILayerPurchaseGroup {
 public:
  static UILayerPurchaseProduct5* create() { return make<UILayerPurchaseProduct5>(); }
  bool init() override;

 protected:
  void uiHeader(Node* header) override;
  void uiState(CardButton* button, Node* card, const InfoProduct& product) override;
};
