#pragma once

#include "engine/nodes/Node.h"

// The root of what is on screen; see Scenes.
class Scene : public Node {
 public:
  static Scene* create();
  bool init() override;
};
