#pragma once

#include "engine/app/Application.h"

// The game as the window sees it: its shape, and what happens when the program ends or stood still.
class GameApplication : public Application {
 public:
  // Makes the one application; an earlier one ends.
  static void start();
  static void end();

  bool onLaunch() override;
  void onBackground() override;
  void onForeground();
  // Counts as a going to the background and a return. A window that isn't seen is neither: the hero fights
  // on.
  void onClockJump(int64_t seconds) override;

  // Ends what the game has started and still waits for: jobs, replies, ads and timers. Nothing of it comes in
  // any more.
  static void stopGame();
  // The same, and back to the root, which begins with the splash.
  static void restart();

  // Tells the player later that the hero has earned something meanwhile; one who doesn't want that hears
  // nothing. The next start takes it back.
  static void remindOfReward(int seconds);
  static void cancelReminder();

  // Gives the design area the shape of the window, so that nothing is cut and no border appears. Screens are
  // laid out once, so this happens before each new one; until then the present one stays whole in the middle.
  // So does every screen in a window that is wider than a tablet or longer than a phone.
  static void fitDesign();

 private:
  bool _inBackground = false;
  // The server's time when the game left the screen, in seconds since the epoch; 0 when it was not known.
  int64_t _backgroundServerTime = 0;
};
