#pragma once

#include "game/shell/BaseScene.h"

// The bottom of all screens. It starts the phone's services once, and the splash whenever it comes to light:
// at the start of the program and when the game restarts.
class RootScene : public BaseScene {
 public:
  static RootScene* create() { return make<RootScene>(); }
  bool init() override;
  void onEnterTransitionDidFinish() override;
};
