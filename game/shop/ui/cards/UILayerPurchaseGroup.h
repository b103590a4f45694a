#pragma once

#include "game/shop/ui/cards/UILayerPurchaseProduct.h"

namespace TovNode {
class TovMenuItemSprite;
}

// One block of the shop: a header with the group's title above a grid of cards. It shows how things stood
// when it was made; the shop makes new blocks when something has changed.
class UILayerPurchaseGroup : public UILayerPurchaseProduct {
 protected:
  using CardButton = TovNode::TovMenuItemSprite;

  struct Look {
    int group = 0;
    const char* titleKey = "";
    const char* headerPicture = "";
    const char* cardPicture = "";
    int columns = 2;
    Size cardSize{316, 260};
    float rowGap = 40;
    float headerHeight = 170;
    const char* soldOutPicture = "Assets/ui/purchase/shop_sold_01.png";
  };
  bool initWithLook(const Look& look);

  // What the header says besides the title.
  virtual void uiHeader(Node* /*header*/) {}
  // Decides whether the card can be pressed, and shows why not. By default its limit decides.
  virtual void uiState(CardButton* button, Node* card, const InfoProduct& product);
  void showSoldOut(CardButton* button, Node* card) const;

  // Lays the cards out in `_list`, from its top down.
  void uiList();
  float gridHeight() const;

  Look _look;

 private:
  void initUi();
};
