#pragma once

#include "game/shell/BaseScene.h"

// Shows the title picture while the game loads, and then starts it.
// TODO(shell): everything but the title picture.
class IntroScene : public BaseScene {
 public:
  static IntroScene* create() { return make<IntroScene>(); }
  void onEnterTransitionDidFinish() override;

 private:
  void initUi();
};
