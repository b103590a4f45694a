#pragma once

#include "engine/scroll/TableView.h"
#include "game/ui/popups/DelegatePopup.h"

class InfoItems;
class Sprite;

// The board on which friendship points open slots with prizes. Two open columns earn the box below them.
class PopupExpeditionDraw : public DelegatePopup, public TableViewDataSource {
 public:
  static PopupExpeditionDraw* create() { return make<PopupExpeditionDraw>(); }
  bool init() override;
  void onEnter() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  static constexpr int noSlot = -1;

  void initUi();
  void uiCurrency();
  void uiDate();
  void uiBottom();
  void uiBonus();
  void uiBonusBox(int box);
  Node* openSlot(const InfoItems& prize, int slot);

  void requestInfo();
  void callbackInfo(bool succeeded, int code);
  void onClickDraw(int slot);
  void callbackDraw(bool succeeded, int code);
  void onClickDrawBonus(int box, Sprite* picture);
  void callbackDrawBonus(bool succeeded, int code);

  // The slot that lights up once it is shown open.
  int _lastDrawn = noSlot;
  Node* _board = nullptr;
  Node* _dateLayer = nullptr;
  Node* _bonusLayer = nullptr;
  Node* _bottomLayer = nullptr;
  TableView* _slots = nullptr;
  // The picture of the bonus box that is being opened.
  RefPtr<Node> _openingBox;
};
