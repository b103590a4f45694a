#pragma once

#include "game/pets/equipment/PopupPetEquipPiece.h"

// All about a piece that the player owns: its pet, its story and its effect. It can be worn and levelled
// here.
class PopupPetEquipStatus : public PopupPetEquipPiece {
 public:
  static PopupPetEquipStatus* create(CellPetEquip* cell) { return make<PopupPetEquipStatus>(cell); }
  virtual bool init(CellPetEquip* cell);

 private:
  void uiStory();
  // Builds the panel of levels and buttons anew.
  void uiContents();
  // The box of the effect at the piece's level, or at a higher one.
  Node* uiEffect(const char* headingKey, int extraLevel, float top);
  void uiEquipButton(Node* menu, Vec2 position);
  void onEquip();
  void onLevelUp();
  void showNewLevel() override { uiContents(); }

  Node* _panel = nullptr;
};
