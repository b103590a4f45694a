#pragma once

#include <deque>
#include <string>

#include "game/shell/BaseScene.h"

// Shows the logos one after the other, and then the intro.
class SplashScene : public BaseScene {
 public:
  static SplashScene* create() { return make<SplashScene>(); }
  void onEnterTransitionDidFinish() override;

 private:
  void uiDraw();

  std::deque<std::string> _logos{"Assets/ui_intro/splash.png"};
};
