#pragma once

#include "engine/nodes/ColorLayer.h"

// Base of the raid window's two tabs.
class UILayerRaidParent : public ColorLayer {
 public:
  bool init() override { return ColorLayer::init({0, 0, 0, 0}); }
  // Draws the tab anew from the raid's state.
  virtual void refreshUI() = 0;
};
