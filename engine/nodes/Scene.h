#pragma once

#include "engine/nodes/Layer.h"

// The root of what is on screen; see Scenes.
class Scene : public Layer {
 public:
  static Scene* create();
};
