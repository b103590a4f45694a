#pragma once

#include "engine/widgets/Layout.h"
#include "game/home/HomeLooks.h"
#include "game/ui/lists/DelegateListView.h"

// A screen of the home menu that has a list of equal rows at its foot.
class ListTab : public Layout, public DelegateListView {
 public:
  // Draws the rows anew; the list stays where it was scrolled to.
  void drawList();
  Size listviewCellSize(CListView* view, int index) override;

 protected:
  // The width of the list and of the strips above it.
  static constexpr float innerWidth = home::tabWidth - 12;

  bool initTab(float tabHeight);
  // Hangs a strip that far below the top of the screen.
  Layout* addStrip(Layout* strip, float depth = 0);
  // The list reaches from that far below the top down to the foot.
  void uiList(float depth, float rowHeight);

 private:
  CListView* _list = nullptr;
  float _rowHeight = 0;
};
