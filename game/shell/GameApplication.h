#pragma once

#include "engine/app/Application.h"

// The game as the window sees it.
class GameApplication : public Application {
 public:
  // Makes the one application; an earlier one ends.
  static void start();
  static void end();

  bool onLaunch() override;
  void onSizeChanged(Size pixels) override;
};
