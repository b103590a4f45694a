#pragma once

#include <string>

#include "game/costumes/tabs/UILayerCostumeParent.h"
#include "game/player/Kinds.h"

class CostumeRow;

// The tab that sells enchant stones, and the storage that they need. The storage has the first row, and each
// stone the row of its number.
class UILayerCostumeStone : public UILayerCostumeParent {
 public:
  static UILayerCostumeStone* create(Size size) { return make<UILayerCostumeStone>(size); }
  virtual bool init(Size size);

  int numberOfCellsInTableView(TableView* table) override;

 private:
  void uiBuyCount();
  void onClickBuyCount(int count);

  Node* createRow(int index, Size size) override;
  void fillStorageRow(CostumeRow* row);
  void fillStoneRow(CostumeRow* row, E_ENCHANT_STONE kind);

  // The stone of force is sold step by step, whatever count is chosen.
  int buyCountOf(E_ENCHANT_STONE kind) const;
  void onClickStorage();
  void onClickStone(E_ENCHANT_STONE kind);
  void callbackBuy(bool succeeded, int count);

  // How many one press buys.
  int _buyCount = 1;
  Node* _buyCounts = nullptr;
};
