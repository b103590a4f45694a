#pragma once

#include "engine/nodes/ColorLayer.h"

// A page of the stat popup; it stands by the middle of its bottom edge.
class StatPage : public ColorLayer {
 protected:
  bool init() override;
  using ColorLayer::init;

  // What the page shows, as wide as the popup and as high as the screen below a notch.
  Layer* _content = nullptr;
};
