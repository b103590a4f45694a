#pragma once

#include "engine/nodes/Node.h"

// A node of the window's size that stands by its bottom left corner until an anchor is set.
class Layer : public Node {
 public:
  static Layer* create();
  bool init() override;
  void setAnchor(Vec2 anchor) override;
  using Node::setAnchor;
};
