#pragma once

#include <functional>

#include "engine/scroll/TableView.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;

// Shows how far a time jump would lead, sells its three skills and spends a charge.
class PopupTimeTravel : public DelegatePopup, public TableViewDataSource {
 public:
  static PopupTimeTravel* create() { return make<PopupTimeTravel>(); }
  bool init() override;

  // Called once a charge is spent; the jump itself is the stage's.
  void setCallbackTimeTravel(std::function<void()> callback) { _callbackTimeTravel = std::move(callback); }
  // False without a charge.
  bool onTimeTravel();

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void initUi();
  void uiInfo(Node* layer);
  void uiButton(Vec2 position);
  // Gives back the width that the button takes of the row.
  float uiBuyButton(Node* row, int skill);
  void drawTimer();
  void drawPreview(const std::string& text);
  void drawCharges();
  void drawUseButton();

  void startPreview();
  void callbackTimeTravelCalculation();
  void onClickItemBuy(int skill);
  void onClickUse();

  std::function<void()> _callbackTimeTravel;
  int _previewFloors = 0;

  TableView* _table = nullptr;
  CText* _timerLabel = nullptr;
  Node* _previewIcon = nullptr;
  CText* _previewLabel = nullptr;
  Node* _useButton = nullptr;
  NineSlice* _usePicture = nullptr;
  CText* _chargeLabel = nullptr;
  CText* _nextChargeLabel = nullptr;
};
