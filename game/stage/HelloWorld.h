#pragma once

#include "game/player/Kinds.h"
#include "game/shell/BaseGameScene.h"

// The main stage of the normal world.
// TODO(stage): the map, the fight, the buttons and the growth lists.
class HelloWorld : public BaseGameScene {
 public:
  static HelloWorld* create();
  HelloWorld();
  ~HelloWorld() override;
  // The one that is alive, or null.
  static HelloWorld* getInstance();
  bool init() override;
  // The back key asks whether to end the game.
  bool onKeyRelease(KeyCode key, Event* event) override;

  // The upper part of the screen, where the hero fights.
  Size battleSize() const;

  // The badge that tells of progress which only this device has.
  void hideSaveWarning() {}
  // The artifact has another level now.
  void reDrawArtifact(E_ARTIFACT /*artifact*/) {}
};
