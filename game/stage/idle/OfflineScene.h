#pragma once

#include "game/shell/BaseScene.h"

// Pays an absence after which the game did not start anew. It takes the place of the fight, which must stand
// still from the calculation to the grant, and then leads back to it.
class OfflineScene : public BaseScene {
 public:
  static OfflineScene* create() { return make<OfflineScene>(); }
  void onEnterTransitionDidFinish() override;

  // Comes by itself when an absence is owed, as soon as that interrupts nothing.
  static void showWhenFree();

 private:
  void callbackOffline();
};
