#pragma once

#include <array>

#include "game/growth/pets/CellPetEquipSlot.h"
#include "game/shell/BaseGameScene.h"

class CellPetEquip;
class ScrollView;

// Where the pets get their equipment. From top to bottom: their room with the bonus of the collection, the
// four slots, the pieces that fit into the chosen slot, and the way to the boxes.
class PetEquipScene : public BaseGameScene {
 public:
  PetEquipScene();
  ~PetEquipScene() override;
  static PetEquipScene* create();
  bool init() override;
  void onEnterTransitionDidFinish() override;
  bool onKeyRelease(KeyCode key, Event* event) override;

  // Lists the pieces that fit into the slot.
  void setTable(int slot);
  // Opens the screen of the boxes, once the server has counted them.
  void onClickShowBox();
  // Shows the pieces' levels and copies anew, and what they earn together.
  void uiRedraw();
  ModelCell::CellPetEquipSlot* getCellEquipSlot() const { return _slotRow; }

 private:
  // --- The room (PetEquipSceneRoom.cpp)
  void uiRoom();
  void uiPet(Node* room);
  void uiPetEquipBonusEffect();

  // --- PetEquipScene.cpp
  void uiContent(Rect area);
  // In each list the player's own pieces come first.
  void sortRows();
  void uiBoxBar();
  void drawEvent();
  void onClickClose();
  void callbackEquipInfo(bool succeeded);
  void callbackBoxInfo(bool succeeded);

  E_PLACE _place = E_PLACE::NONE;
  // Whether the event of the boxes ran when the box button was last drawn.
  bool _isEvent = false;

  Node* _room = nullptr;
  Node* _bonusPanel = nullptr;
  TovNode::TovMenuItemSprite* _closeButton = nullptr;
  ModelCell::CellPetEquipSlot* _slotRow = nullptr;
  std::array<ScrollView*, ModelCell::CellPetEquipSlot::slotCount> _tables{};
  // The rows of all four lists.
  Vector<CellPetEquip*> _cells;
  TovNode::TovMenuItemSprite* _boxButton = nullptr;
};
