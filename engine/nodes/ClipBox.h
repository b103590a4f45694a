#pragma once

#include "engine/nodes/Node.h"

// Shows of its children only what lies inside its own rectangle; touches outside don't reach them.
class ClipBox : public Node {
 public:
  static ClipBox* create(Size size = {});
  void drawTree(Canvas& canvas) override;
  bool letsTouchThrough(Vec2 worldPoint) const override;
};
