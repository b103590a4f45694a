#pragma once

#include "game/shell/UnbuiltScene.h"

// The stage of the second world.
// TODO(devil): the map, the fight, the buttons and the lists.
class DevilDom : public UnbuiltScene {
 public:
  static DevilDom* create();
  bool init() override;

  // The badge that tells of progress which only this device has.
  void hideSaveWarning() {}
  // The strip at the top of the screen, where the hero fights.
  Size battleSize() const { return {width(), 427}; }
};
