#pragma once

#include "engine/nodes/Layer.h"
#include "game/player/Kinds.h"

// The main stage, where the hero fights his way up.
// TODO(stage): the stage.
class HelloWorld : public Layer {
 public:
  // The artifact has another level now.
  virtual void reDrawArtifact(E_ARTIFACT /*artifact*/) {}
};
