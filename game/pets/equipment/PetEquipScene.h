#pragma once

#include "game/shell/UnbuiltScene.h"

// Where pets get their equipment.
// TODO(pets): everything.
class PetEquipScene : public UnbuiltScene {
 public:
  static PetEquipScene* create() { return make<PetEquipScene>(); }

  // Lists the pieces that fit into the slot.
  void setTable(int /*slot*/) {}
  // Opens the shop of equipment boxes.
  void onClickShowBox() {}
};
