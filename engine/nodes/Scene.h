#pragma once

#include "engine/nodes/Layer.h"

// The root of what is on screen; see Scenes.
class Scene : public Layer {
 public:
  static Scene* create();

  // While this child stands on the scene, nothing below it is drawn.
  void setCurtain(Node* child) { _curtain = child; }
  void drawTree(Canvas& canvas) override;
  // The black bars beside the scene take no touches, unless they look like a part of the curtain.
  bool letsTouchThrough(Vec2 worldPoint) const override;

 private:
  RefPtr<Node> _curtain;
};
