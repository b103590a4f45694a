#pragma once

#include <array>

#include "engine/scroll/TableViewCell.h"
#include "game/player/E_PLACE.h"

class MenuItem;
class Sprite;
namespace TovNode {
class TovMenuItemSprite;
}

namespace ModelCell {

// The header of the pet tab and of the pet-equipment scene: the four pieces that the pets wear, a button for
// the three presets, and one that leads to that scene or, inside it, to the box shop.
class CellPetEquipSlot : public TableViewCell {
 public:
  static constexpr int slotCount = 4;
  static constexpr int presetCount = 3;

  static CellPetEquipSlot* create(E_PLACE place, bool isInScene) {
    return make<CellPetEquipSlot>(place, isInScene);
  }
  bool init(E_PLACE place, bool isInScene);

  // The highest floor that opens a slot; 0 for one that doesn't exist.
  static int getRequireFlor(int slot);
  // How many slots are open.
  static int getAvailableSlot();
  // Whether the player may enter the scene. One who may not is told why.
  static bool checkScene();
  // What a button of the main stage does that leads to the scene: it goes there, or says why not.
  static void leaveForScene(MenuItem* button);
  // The swaying sign of the event of the boxes.
  static Sprite* createEventMark();

  void redrawSlot();
  void switchPreset(Ref* sender);
  void goPetEquipScene(Ref* sender);
  void onClickSlot(Ref* sender);

 private:
  struct Slot {
    TovNode::TovMenuItemSprite* button = nullptr;
    Sprite* piece = nullptr;
    Sprite* pet = nullptr;
    Sprite* marker = nullptr;
  };

  void addSceneButton(Node* menu, Vec2 position);
  void addSlot(Node* menu, int index, Vec2 position);

  E_PLACE _place = E_PLACE::NORMAL;
  bool _isInScene = false;
  TovNode::TovMenuItemSprite* _presetButton = nullptr;
  TovNode::TovMenuItemSprite* _sceneButton = nullptr;
  std::array<Slot, slotCount> _slots;
};

}  // namespace ModelCell
