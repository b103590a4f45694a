#pragma once

#include <string>

#include "engine/scroll/ScrollView.h"
#include "game/shop/ui/cards/UILayerPurchaseGroup.h"

// The products of one group as a tab in another feature's window: a grid that scrolls, and sells by itself.
class UILayerPurchaseTab : public UILayerPurchaseGroup, public ScrollViewDelegate {
 public:
  // Shows the products as they stand now.
  void refreshUI();

  void onEnter() override;
  void uiProduct(Node* card, InfoProduct* product) override;
  void scrollViewDidScroll(ScrollView* view) override;

 protected:
  // The grid begins so far below the top.
  bool initTab(Size size, int group, float topHeight);
  virtual void onClickProduct(int idx);

 private:
  void uiState(CardButton* button, Node* card, const InfoProduct& product) override;
  void refreshState();

  ScrollView* _view = nullptr;
  Node* _moreBelow = nullptr;
};
