#pragma once

#include "engine/scroll/TableView.h"
#include "game/pets/PetManager.h"
#include "game/pets/boxes/PopupPetEquipBoxes.h"

class Sprite;

// Has the server open boxes, plays their opening, and lists the pieces that were in them.
class PopupPetEquipBoxReward : public PopupPetEquipBoxes, public TableViewDataSource {
 public:
  PopupPetEquipBoxReward();
  ~PopupPetEquipBoxReward() override;
  static PopupPetEquipBoxReward* create(E_PET_BOX_TYPE type) { return make<PopupPetEquipBoxReward>(type); }
  virtual bool init(E_PET_BOX_TYPE type);

  void setCallbackHide(std::function<void()> callback) { _onHide = std::move(callback); }
  void hide() override;
  void onUseBox(int count, E_PET_BOX_TYPE type) override;
  void callbackUseBox(int count, E_PET_BOX_TYPE type) override;

  int numberOfCellsInTableView(TableView*) override;
  Size tableCellSizeForIndex(TableView* table, int) override { return {table->width(), 151}; }
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiContents() override;
  void onBoxShop() override;
  void callbackUse(bool succeeded, int count, const PetManager::Draws& draws,
                   const PetManager::Grades& grades);
  void actionBoxOpen(int count, const PetManager::Draws& draws);
  // A box that opens at once; `whenOpen` runs when its lid is up.
  Sprite* addBox(Vec2 position, std::function<void()> whenOpen);
  void uiSpecialGrade(int grade);
  void uiGrades(const PetManager::Grades& grades);

  // The kind of the last opening, and whether the mileage was full for it.
  E_PET_BOX_TYPE _boxType = E_PET_BOX_TYPE::NORMAL;
  bool _isBoosted = false;
  // What the table lists: nothing while the boxes are still opening.
  PetManager::Draws _draws;
  std::function<void()> _onHide;

  // Holds the boxes of the last opening and their grades.
  Node* _opening = nullptr;
  TableView* _table = nullptr;
};
