#pragma once

#include "engine/widgets/Layout.h"
#include "game/prison/PrisonManager.h"
#include "game/ui/lists/DelegateListView.h"

// Today's quests of the open prison, each with its progress and its rewards.
class LayerPrisonList : public Layout, public DelegateListView {
 public:
  LayerPrisonList();
  ~LayerPrisonList() override;

  static LayerPrisonList* create(Size size) { return make<LayerPrisonList>(size); }
  virtual bool init(Size size);
  using Layout::init;

  // Shows the quests as they are now, scrolled as far as before.
  void onDrawList();
  void onSizeChanged() override;

  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;
  int64_t listviewNumberOfCells(CListView*) override { return static_cast<int64_t>(_quests.size()); }

 private:
  PrisonManager::Quests _quests;
  CListView* _list = nullptr;
};
