#pragma once

#include "engine/scroll/TableView.h"
#include "game/pets/popup/LayerPetTab.h"

class Sprite;

// A page of the pet popup that is a list, with an arrow below it while there is more to see.
class LayerPetList : public LayerPetTab, public TableViewDataSource, public TableViewDelegate {
 public:
  // Builds the rows anew where they stand.
  void drawList();

  void scrollViewDidScroll(ScrollView* view) override;

 protected:
  // The list reaches from that height down to the arrow.
  void uiList(float top);

 private:
  TableView* _table = nullptr;
  Sprite* _scrollHint = nullptr;
};
