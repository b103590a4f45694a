#pragma once

#include "game/shell/BaseGameScene.h"

// Base of a screen whose feature is still to come. It says so, and leads back to the main stage.
// TODO(devil): goes with the last screen that derives from it.
class UnbuiltScene : public BaseGameScene {
 public:
  bool init() override;
};
