#pragma once

#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "engine/scroll/TableView.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/popups/DelegatePopup.h"

// Shows what the limited draw has given, and offers to draw again.
class PopupEventDrawLimitResult : public DelegatePopup, public TableViewDataSource {
 public:
  // The reward is an item text.
  static PopupEventDrawLimitResult* create(const std::string& reward) {
    return make<PopupEventDrawLimitResult>(reward);
  }
  bool init(const std::string& reward);
  using DelegatePopup::init;

  // Called with the number of draws that the player wants next.
  void setCallbackResult(std::function<void(int count)> callback) { _drawAgain = std::move(callback); }

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void initUi();
  void onClickDraw(int count);

  Vector<InfoItems*> _items;
  std::function<void(int)> _drawAgain;
};
