/*
 * Declares a list layer that is its own list delegate: the list view asks it for the number, the
 * size and the content of the cells, while the offers and the view pointer, null at first, stay
 * private to the layer.
 */
#pragma once

#include "game/costumes/skins/InfoCostumeSkinShop.h"
#include "game/costumes/skins/UILayerCostumeSkinParent.h"
#include "game/ui/lists/DelegateListView.h"

// The skins that are on sale now and that the player doesn't own.
class UILayerCostumeSkinShop : public UILayerCostumeSkinParent, public DelegateListView {
 public:
  static UILayerCostumeSkinShop* create() { return make<UILayerCostumeSkinShop>(); }
  void onEnter() override;
  void refreshList() override;

  int64_t listviewNumberOfCells(CListView* view) override;
  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;

 private:
  void setListLoad();
  void uiList();
  static void onClickSkin(const InfoCostumeSkinShop& offer);

  Vector<InfoCostumeSkinShop*> _offers;
  CListView* _list = nullptr;
};
