#pragma once

#include "game/pets/equipment/PopupPetEquipPiece.h"

// Shows what the next level of a piece brings and costs, and closes once the piece has it.
class PopupPetEquipLevelup : public PopupPetEquipPiece {
 public:
  static PopupPetEquipLevelup* create(CellPetEquip* cell) { return make<PopupPetEquipLevelup>(cell); }
  virtual bool init(CellPetEquip* cell);

 private:
  void uiContents();
  void onLevelUp();
  void showNewLevel() override { hide(); }
};
