#pragma once

#include "engine/app/Application.h"

// The game as the window sees it: its shape, and what happens when the player leaves and comes back.
class GameApplication : public Application {
 public:
  // Makes the one application; an earlier one ends.
  static void start();
  static void end();

  bool onLaunch() override;
  void onBackground() override;
  void onForeground() override;

  // Gives the design area the shape of the window, so that nothing is cut and no border appears. Screens are
  // laid out once, so this happens before each new one; until then the present one stays whole in the middle.
  // So does every screen in a window that is wider than a tablet or longer than a phone.
  static void fitDesign();

 private:
  bool _inBackground = false;
  // Seconds since the epoch; 0 when it was not known.
  int64_t _backgroundServerTime = 0;
};
