/*
 * Declares the tab that groups the skins by ownership.
 */
#pragma once

#include "game/costumes/skins/UILayerCostumeSkinParent.h"
#include "game/ui/lists/InfoAccordionUI.h"
#include "game/ui/lists/UIAccordionTableBase.h"

// The collection: every skin, the owned ones first.
class UILayerCostumeSkinList : public UILayerCostumeSkinParent {
 public:
  static UILayerCostumeSkinList* create();
  void onEnter() override;
  void refreshList() override;

 private:
  void setListLoad();
  void uiList();

  UIAccordionTableBase::Groups _groups;
  // Set by uiList on entry; refreshList uses it unchecked and so must not come earlier.
  UIAccordionTableBase* _table = nullptr;
};
