#pragma once

#include "engine/nodes/ColorLayer.h"

// Base of the raid shop's summon and trading tabs: a clear layer that the shop lets draw itself anew.
class UILayerRaidShopTab : public ColorLayer {
 public:
  virtual bool init(Size size) { return ColorLayer::init({0, 0, 0, 0}, size); }
  virtual void refreshUI() = 0;
};
