#pragma once

#include "game/shell/BaseGameScene.h"

// Where pets get their equipment.
// TODO(pets): everything.
class PetEquipScene : public BaseGameScene {
 public:
  static PetEquipScene* create() { return make<PetEquipScene>(); }
};
